using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Tells once that the player's vehicle came in, and once that it left; on its way in it may begin to steer by itself.</summary>
public sealed class ColliderTriggerEvent : Component, ITriggerEntered, ITriggerLeft
{
    public AuthoredEvent OnEnterEvent = new(), OnExitEvent = new();

    /// <summary>While the screen is held, the vehicle is pushed along, see <see cref="IVehicle.SetInputConstantForceState"/>; 0 for not.</summary>
    public float constantInputForceZ;

    bool entered, left;

    protected override void OnFirstFrame()
    {
        if (Get<Collider>() is { } own)
            own.IsTrigger = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (entered || !IsVehicle(other))
            return;
        entered = true;
        OnEnterEvent.Invoke();
        if (MathF.Abs(constantInputForceZ) >= 0.0001f)
            Player.Vehicle?.SetInputConstantForceState(true, constantInputForceZ);
    }

    public void OnTriggerLeft(Collider other)
    {
        if (left || !IsVehicle(other))
            return;
        left = true;
        OnExitEvent.Invoke();
    }

    static bool IsVehicle(Collider other) => Player.IsOnVehicleLayer(other) || Played.Of(other) is not null;
}
