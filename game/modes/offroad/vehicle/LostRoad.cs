using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// Ends the run of a vehicle that can't get back to its road: a bus or train has carried it far off and let it go, or it has fallen out of the
/// world.
/// </summary>
public sealed class LostRoad : Component, IContactStayed
{
    /// <summary>Seconds of game time from the last touch on, and between two looks for the road.</summary>
    const float LetGo = 0.5f, LookAfter = 0.25f;

    /// <summary>Samples of the road, in thousands: one each two metres or so.</summary>
    const float Precision = 0.25f;

    /// <summary>Metres from the road, for whom traffic has carried there; and below its lowest place, for all.</summary>
    public float farOff = 30, deep = 15;

    RearWheelDrive? engine;
    float lowest, nextLook = float.MaxValue;

    protected override void OnFirstFrame()
    {
        engine = Get<RearWheelDrive>();
        lowest = RacePath.Ins is { wayPoints: { Count: > 0 } points } ? points.Min(static p => p.Y) - deep : float.MinValue;
    }

    public void OnContactStayed(Contact contact)
    {
        if (contact.OtherBody.OrNull()?.Get<TrafficVehicle>() is not null)
            nextLook = Clock.Now + LetGo;
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || GameManager.liveOps || GameManager.win)
            return;
        if (Transform.Position.Y < lowest || Clock.Now > nextLook && IsFarOff())
            engine.OrNull()?.DoEndGame(false);
    }

    bool IsFarOff()
    {
        nextLook = Clock.Now + LookAfter;
        return RacePath.Ins?.spline is { } road && (road.FindClosest(Transform.Position, Precision).point - Transform.Position).WithY(0).Length() > farOff;
    }
}
