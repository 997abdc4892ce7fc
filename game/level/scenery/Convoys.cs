using Tumble.Animation;

namespace Tanks;

/// <summary>Vehicles that appear one after another, and then move as their clips say.</summary>
public sealed class ConvoyController : Component
{
    /// <summary>The vehicles' clips, in the order in which they come; each object is hidden until its turn comes.</summary>
    public List<ClipPlayer> animations = [];

    /// <summary>Seconds from one vehicle to the next.</summary>
    public float delay = 1.5f;

    /// <summary>Waits for the level's own event.</summary>
    public bool startManually;

    protected override void OnFirstFrame()
    {
        if (!startManually)
            StartSequence();
    }

    public void StartSequence() => Run(Sequence.Of(animations, 0, delay));
}

/// <summary>Helicopters that appear after a while, close upon each other.</summary>
public sealed class HelicoptersController : Component
{
    public List<ClipPlayer> animations = [];

    /// <summary>Seconds before the first, and from one to the next.</summary>
    public float startDelay, animationsDelay = 0.1f;

    public void StartSequence() => Run(Sequence.Of(animations, startDelay, animationsDelay));
}

static class Sequence
{
    public static IEnumerator Of(List<ClipPlayer> animations, float before, float between)
    {
        if (before > 0)
            yield return Wait.Seconds(before);
        foreach (var animation in animations)
        {
            animation.OrNull()?.Object.SetActive(true);
            yield return Wait.Seconds(between);
        }
    }
}
