namespace Hurtle;

/// <summary>Shows the driver's bones when one breaks.</summary>
public sealed class RagdollSkeleton : Component
{
    /// <summary>A bone breaks.</summary>
    public static event Action<BoneTypes>? BoneInjuredEvent;

    /// <summary>The scene has had its slow motion: a broken bone brings no further one.</summary>
    public static bool WasSlowMotion { get; set; }

    /// <summary>Decides whether a limb that was hit breaks.</summary>
    public void WasInjury(InjuryScript injury) => Events.Raise(BoneInjuredEvent, injury.boneType);

    protected override void OnCreated() => WasSlowMotion = false;

    internal static void Reset()
    {
        WasSlowMotion = false;
        BoneInjuredEvent = null;
    }
}
