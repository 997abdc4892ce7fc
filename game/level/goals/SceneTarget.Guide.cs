using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What a target does after the hit: it may draw the vehicle onto a place, into a net, say, or onto a platform.</summary>
public sealed partial class SceneTarget
{
    /// <summary>Metres from the place, seen from above, at which the vehicle has arrived.</summary>
    const float Near = 0.35f;

    /// <summary>By how much <see cref="vehicleTargetSpeed"/> grows in a second.</summary>
    const float Haste = 1.2f;

    /// <summary>The place onto which the vehicle is drawn. The target must stay after the hit, or nobody guides.</summary>
    public Transform? vehicleTargetPos;

    /// <summary>The vehicle goes along with the place: from the hit on, and once it has arrived.</summary>
    public bool reparentVehicleAtStart = true, reparentVehicleAtEnd;

    /// <summary>The vehicle stands still once it has arrived, or only falls and turns.</summary>
    public bool enableKinematicAtEnd = true, freezeRigidAtEnd = true;

    /// <summary>The share of the way that it makes in a second. It grows on the way, to two and a half times as much.</summary>
    public float vehicleTargetSpeed = 5;

    /// <summary>Called when the vehicle has arrived.</summary>
    public AuthoredEvent OnTargetEndEvent = new();

    IPlayed? guided;
    float fastest;

    void StartGuiding()
    {
        if (guided is not null || Played.Current is not { Body: not null } vehicle)
            return;
        guided = vehicle;
        fastest = vehicleTargetSpeed * 2.5f;
        if (reparentVehicleAtStart)
            vehicle.Object.SetParent(vehicleTargetPos!.Object);
    }

    protected override void OnStep()
    {
        if (guided?.Body is not { } body || !Alive(body) || !Alive(vehicleTargetPos))
            return;
        var from = body.Transform.Position;
        var next = Ease.Mix(from, vehicleTargetPos.Position, Clock.Delta * vehicleTargetSpeed) with { Y = from.Y };
        body.MovePosition(next);
        if (vehicleTargetSpeed < fastest)
            vehicleTargetSpeed += Haste * Clock.Delta;
        var left = vehicleTargetPos.Position - next;
        if (new Vector2(left.X, left.Z).Length() <= Near)
            Arrive(guided, body);
    }

    void Arrive(IPlayed vehicle, Body body)
    {
        guided = null;
        if (reparentVehicleAtEnd)
            vehicle.Object.SetParent(vehicleTargetPos!.Object);
        if (enableKinematicAtEnd)
            body.IsKinematic = true;
        if (freezeRigidAtEnd)
            body.Freeze = Freeze.PositionX | Freeze.PositionZ;
        OnTargetEndEvent.Invoke();
    }
}
