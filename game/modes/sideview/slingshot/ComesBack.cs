using Hurtle.Modes.LiveOps;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// On the driver of a car for the sling. The blow threw him anywhere; once his was the last that was needed he comes back, leaps before the wreck,
/// and cheers at the player.
/// </summary>
public sealed class ComesBack : Component
{
    /// <summary>Seconds of game time that the wreck has for itself, and that his leap takes.</summary>
    public float after = 0.45f, seconds = 0.6f;

    /// <summary>Where he lands, in metres from his car: ahead, and away from the eye. His hips are so high then.</summary>
    public Vector2 place = new(-2.6f, -3.6f);
    public float legs = 1.25f;

    /// <summary>Degrees to which he turns: towards the eye.</summary>
    public float turn = 170;

    public float rise = 2.5f;

    Leap? leap;

    protected override void OnCreated()
    {
        Enabled = false;
        LiveOpsManager.Instance?.LevelWin.Add(NoteWin);
    }

    protected override void OnDestroyed() => LiveOpsManager.Instance?.LevelWin.Remove(NoteWin);

    void NoteWin()
    {
        if (SlingshotController.Instance?.CurrentCar is { afterJump: true } car && car.Chassis.Driver == Get<RoofDriver>())
            Later(Come, after);
    }

    void Come()
    {
        if (SlingshotController.Instance?.CurrentCar is not { } car)
            return;
        var wreck = car.carRigid.Transform.Position;
        float x = wreck.X + place.X;
        Object.SetParent(null);
        var body = Get<Body2D>()!;
        (body.Velocity, body.IsSimulated) = (default, false);
        CameraMove2D.Instance?.targetRigid = body;
        Get<RoofDriver>()!.Pose = "Win";
        leap = new Leap(Transform, new Vector3(x, RoofFalls.GroundAt(x, wreck.Y) + legs, place.Y), Angles.ToTurn(0, turn, 0), seconds, rise);
        Enabled = true;
    }

    protected override void OnFrame()
    {
        leap!.GoOn();
        Enabled = leap.Share < 1;
    }
}
