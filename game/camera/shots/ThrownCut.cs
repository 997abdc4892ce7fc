using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// From his crash until he lies still: the camera flies along beside who was thrown, so near that he is large, and looks a little ahead of him, where
/// he is about to hit something. In a narrow window there would be no room for that beside him: there the other views stay.
/// </summary>
public sealed class ThrownCut : Cut
{
    /// <summary>Metres from him; with 0 he is followed from behind, as in flight.</summary>
    public float distance;

    /// <summary>Degrees of the rig's tilt, and round him from behind.</summary>
    public float tilt = -79, side = 58;

    /// <summary>In every other run the other side comes first, for games whose ways are straight: there all would look alike.</summary>
    public bool changesSides;

    /// <summary>As many metres of free room it is worth that one sees his face from there, as after a broken bone, which a wall may throw back past the camera.</summary>
    public float faceWorth;

    /// <summary>Metres by which the picture's middle is ahead of him as he flies, and below him: his bones are told there.</summary>
    public float lead = 1, below = 0.5f;

    /// <summary>As long as he sits in his vehicle, each metre behind him adds so many.</summary>
    const float SeatedPerMetre = 1.2f;

    /// <summary>Parts of that turn round him that it tries: the first are the best.</summary>
    static readonly float[] sides = [1, -1, 1.6f, -1.6f, 0.5f, -0.5f, 2.3f, -2.3f];

    /// <summary>Metres of free room that the eye needs, and the share of its distance below which another side is looked for.</summary>
    const float EyeRadius = 0.35f, LeastRoom = 0.55f;

    /// <summary>Metres over the ground at which it stays: from lower down who lies there would be a strip on the horizon.</summary>
    const float OverGround = 0.8f;

    /// <summary>Seconds of his flight for which its way has to be free, and real ones for which it stays on a side.</summary>
    const float LooksAhead = 0.5f, Stays = 0.8f;

    /// <summary>m/s from which on he has a way, and at which he is led as far as can be; the degrees that the camera turns with it in a real second.</summary>
    const float Slow = 3, Quick = 12, TurnRate = 35;

    /// <summary>The share of the way to another lead and height, and back to its distance, that it goes in a real second.</summary>
    const float LeadRate = 4, DistanceRate = 3;

    /// <summary>So many so far.</summary>
    static int shown;

    readonly List<RayHit> inWay = [];
    bool isOn;
    float heading, aside, away, usual, lift, first;
    Vector3 ahead;
    double staysUntil;

    public override bool IsOn => isOn;

    /// <summary>He is seen like this; other cuts may come between.</summary>
    public bool IsShown { get; private set; }

    /// <summary>He has crashed; the first time counts.</summary>
    public void Begin() => isOn = distance > 0 && Canvas.HasRoomBeside;

    public void End() => isOn = IsShown = false;

    static void Reset() => shown = 0;

    public override bool Frame()
    {
        if (GameManager.win || !GameManager.inGameplay || RagdollController.Ins is not { } driver)
        {
            if (IsShown)
                Rig.CutToView();
            End();
            return false;
        }
        usual = distance + (driver.ragdollEnabled || driver.physicRagdollEnabled ? 0 : SeatedPerMetre * Rig.ReachBack);
        var (at, velocity) = (Rig.AboveSurface(driver.position), driver.velocity);
        if (!IsShown)
            (IsShown, heading, ahead, lift, staysUntil, first) = (true, Yaw(velocity), default, 0, 0, changesSides && shown++ % 2 == 1 ? -side : side);
        else
            TurnWith(velocity);
        float share = MathF.Min(LeadRate * Clock.UnscaledDelta, 1);
        ahead = Ease.Mix(ahead, lead * Math.Clamp(velocity.Length() / Quick, 0, 1) * Vectors.Unit(velocity.WithY(0)), share);
        float room = Room(at, aside);
        if (staysUntil == 0 || Clock.RealTime > staysUntil && Room(at, aside, looseToo: true) < LeastRoom * usual)
        {
            room = FindSide(at, velocity);
            away = room;
            Rig.LookFromNear();
            Rig.CutSight();
            staysUntil = Clock.RealTime + Stays;
        }
        away = MathF.Min(Ease.Mix(away, usual, MathF.Min(DistanceRate * Clock.UnscaledDelta, 1)), room);
        var (place, turn) = (at + ahead - new Vector3(0, below, 0), new Vector3(tilt, heading + aside, 0));
        lift = Ease.Mix(lift, TooLow(place + away * Way(turn.Y)), share);
        Rig.Show(place + lift * Vector3.UnitY, turn, away * Vector3.UnitY);
        return true;
    }

    /// <summary>Metres that the eye would have to be higher there.</summary>
    float TooLow(Vector3 eye) =>
        PhysicsWorld.Raycast(eye + below * Vector3.UnitY, -Vector3.UnitY, out var ground, below + OverGround, triggersToo: false) && ground.Body is null
            ? below + OverGround - ground.Distance : 0;

    /// <summary>Thrown back by a wall he flies through the picture: the camera doesn't spin round with him.</summary>
    void TurnWith(Vector3 velocity)
    {
        float turn = Angles.Between(heading, Yaw(velocity)), most = TurnRate * Clock.UnscaledDelta;
        if (velocity.WithY(0).Length() > Slow && MathF.Abs(turn) < 90)
            heading += Math.Clamp(turn, -most, most);
    }

    static float Yaw(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));

    /// <summary>To the side on which most room is, also where he will be soon.</summary>
    /// <returns>The room there.</returns>
    float FindSide(Vector3 at, Vector3 velocity)
    {
        float most = float.NegativeInfinity, found = 0;
        var head = faceWorth > 0 ? Faces.HeadOf(Rig.target!) : null;
        foreach (float part in sides)
        {
            float room = Room(at, part * first), free = MathF.Min(room, Room(at, part * first, looseToo: true));
            float soon = MathF.Min(free, Room(at + LooksAhead * velocity.WithY(0), part * first));
            float worth = free + soon + (head is null ? 0 : faceWorth * Faces.Shown(head, Way(heading + part * first)));
            if (worth <= most + 0.1f)
                continue;
            (most, found, aside) = (worth, room, part * first);
        }
        return found;
    }

    Vector3 Way(float yaw) => Vector3.Transform(Vector3.UnitY, Angles.ToTurn(tilt, yaw, 0));

    /// <summary>Metres from there to the first wall or ground on that side, up to the usual distance.</summary>
    /// <param name="looseToo">Heaps of things count as well, unless they fly off.</param>
    float Room(Vector3 at, float turned, bool looseToo = false)
    {
        var way = Way(heading + turned);
        inWay.Clear();
        PhysicsWorld.SphereCastAll(at, EyeRadius, way, inWay, usual, triggersToo: false);
        float room = usual;
        foreach (var hit in inWay)
            if (hit.Normal != default && (hit.Body is not { } body || looseToo && body.Velocity.Length() < Slow && RagdollController.Ins?.Owns(body.Object) != true))
                room = MathF.Min(room, hit.Distance);
        return room;
    }
}
