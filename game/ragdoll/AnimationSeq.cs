namespace Hurtle.Ragdolls;

/// <summary>One of several clips that a hero plays in a row.</summary>
public sealed class AnimationSeq
{
    public string animationName = "";

    /// <summary>Seconds of game time before it begins, and after it has ended.</summary>
    public float delayBefore, delayAfter;
}
