namespace Hurtle;

// Of these the driver and the camera ask only this much; their own files take their place.

/// <summary>The level's launch moment: what throws a hero who has no vehicle.</summary>
public sealed class AnimationBeginningGame : Component
{
    public static event Action? OnAnimationStarting, OnAnimationEnded;

    public static bool SlowMotionEnabled => true;

    public bool isDuring { get; private set; }

    public void StartAnimation()
    {
        isDuring = true;
        Events.Raise(OnAnimationStarting);
        isDuring = false;
        Events.Raise(OnAnimationEnded);
    }

    internal static void Reset() => OnAnimationStarting = OnAnimationEnded = null;
}

/// <summary>A weapon that throws the hero.</summary>
public sealed class WeaponAnimationController : Component
{
    public bool selected;
    public float hitDelay;
}
