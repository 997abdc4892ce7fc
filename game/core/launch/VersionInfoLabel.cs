using Tumble.UI;

namespace Hurtle;

/// <summary>Writes the build's version into its text.</summary>
public sealed class VersionInfoLabel : Component
{
    public bool upperCase;

    /// <summary>Adds the publisher SDK's version in a second line.</summary>
    public bool addVersionPOMKIT = true;

    protected override void OnFirstFrame()
    {
        string text = $"{VersionInfo.VersionString} ({VersionInfo.BuildVersionString})";
        if (addVersionPOMKIT)
            text += "\n1.60.0";
        if (Get<UiText>() is { } label)
            label.Text = upperCase ? text.ToUpperInvariant() : text;
    }
}
