using Quillfen.HyperCasual;
using Tumble.UI;

namespace Hurtle;

/// <summary>Writes the build's version into the text beside it, on a canvas or in the world.</summary>
public sealed class VersionInfoLabel : Component
{
    public bool upperCase;

    /// <summary>Adds the version of the publisher's services in a second line.</summary>
    public bool addVersionPOMKIT = true;

    protected override void OnFirstFrame()
    {
        string text = $"{VersionInfo.VersionString} ({VersionInfo.BuildVersionString})" + (addVersionPOMKIT ? $"\n{POMKIT.Version}" : "");
        if (upperCase)
            text = text.ToUpperInvariant();
        if (Get<UiText>() is { } label)
            label.Text = text;
        else if (Get<WorldText>() is { } sign)
            sign.Text = text;
    }
}
