using Tumble.UI;

namespace Hurtle.Services;

/// <summary>Lets its object fade within moments, out of the player's reach, and go for good.</summary>
public sealed class FadesAway : Component
{
    /// <summary>How long it takes, in real seconds.</summary>
    public float duration = 0.18f;

    CanvasGroup group = null!;

    protected override void OnCreated()
    {
        group = Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        group.isInteractable = group.blocksPointer = false;
    }

    protected override void OnFrame()
    {
        group.alpha -= Clock.UnscaledDelta / duration;
        if (group.alpha <= 0)
            Destroy(Object);
    }
}
