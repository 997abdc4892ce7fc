using Tumble.UI;

namespace Hurtle;

/// <summary>Within a group that fades out: is gone sooner, so that it doesn't show through what comes behind it.</summary>
public sealed class FadesAhead : Component
{
    /// <summary>How many times as fast as the group around it.</summary>
    public float lead = 3;

    CanvasGroup? own, around;

    protected override void OnCreated() => (own, around) = (Get<CanvasGroup>(), Object.Parent?.InParents<CanvasGroup>());

    protected override void OnLateFrame()
    {
        if (own is not null && around is not null)
            own.alpha = Math.Clamp(1 - lead * (1 - around.alpha), 0, 1);
    }
}
