using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>Says how fast a clip plays and where it begins; something else starts it. May slow it down to a stop as the run ends.</summary>
public sealed class SimpleAnimationPlayer : Component
{
    public string animName = "Take001";

    /// <summary>The share of the clip at which it begins, or two between which that lies.</summary>
    public float animNormalizeTime = 1;
    public bool randomNormalizeTime;
    public float[] randomNormalizeRange = [0, 1];

    /// <summary>How fast the clip plays, or two speeds between which that is drawn.</summary>
    public float animSpeed = 1;
    public bool enableRandomSpeed;
    public float[] randSpeed = [1, 1];

    public bool stopOnGameplayEnd;

    ClipPlayer? anim;

    protected override void OnFirstFrame()
    {
        anim = Object.InParents<ClipPlayer>();
        if (anim?[animName] is { } clip)
        {
            clip.Speed = enableRandomSpeed ? Dice.Real(randSpeed[0], randSpeed[1]) : animSpeed;
            clip.Time01 = randomNormalizeTime ? Dice.Real(randomNormalizeRange[0], randomNormalizeRange[1]) : animNormalizeTime;
        }
        if (stopOnGameplayEnd)
            GameManager.Instance?.OnGameplayStop.Add(SlowDown);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStop.Remove(SlowDown);

    void SlowDown() => Run(Stop());

    /// <summary>In real time: a run may end in slow motion.</summary>
    IEnumerator Stop()
    {
        if (anim?[animName] is not { } clip)
            yield break;
        while (clip.Speed > 0)
        {
            clip.Speed -= Clock.UnscaledDelta;
            yield return null;
        }
        anim.Stop();
    }
}
