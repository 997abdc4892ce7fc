namespace Hurtle.Modes.OffRoad;

/// <summary>Lets the skip key show itself once the vehicle is stuck.</summary>
public sealed class ButtonSkip : Component
{
    public AnimatedObject? skipButtonAnimation;

    bool wasShown;

    protected override void OnCreated() => VehicleEndGameConditions.VehicleBlockedEvent += Show;
    protected override void OnDestroyed() => VehicleEndGameConditions.VehicleBlockedEvent -= Show;

    void Show()
    {
        if (wasShown || skipButtonAnimation.OrNull() is not { isAnimating: false } anim)
            return;
        wasShown = true;
        anim.Enable();
    }
}
