namespace Hurtle;

/// <summary>The moment in which a level throws a hero who has no vehicle. Cameras change with it.</summary>
public sealed class AnimationBeginningGame : Component
{
    public static event Action? OnAnimationStarting, OnAnimationEnded;

    public void StartAnimation()
    {
        Events.Raise(OnAnimationStarting);
        Events.Raise(OnAnimationEnded);
    }

    internal static void Reset() => OnAnimationStarting = OnAnimationEnded = null;
}
