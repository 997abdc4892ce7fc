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

    /// <summary>What it is worth to see his face, as after a broken bone, which a wall may throw back past the camera.</summary>
    public float faceWorth;

    /// <summary>Metres by which the picture's middle is ahead of him as he flies, and below him: his bones are told there.</summary>
    public float lead = 1, below = 0.5f;

    /// <summary>As long as he sits in his vehicle, each metre behind him adds so many.</summary>
    const float SeatedPerMetre = 1.2f;

    /// <summary>Metres of free room that the eye needs, and from him that it keeps in any case: beside a low rim it would be in his head.</summary>
    const float EyeRadius = 0.3f, Nearest = 1.8f;

    /// <summary>How squarely a wall has to face him to keep the eye from going back, 1 being fully: along a kerb it would hop with each touch.</summary>
    const float Across = 0.3f;

    /// <summary>Metres by which it comes nearer in one picture so that one notices.</summary>
    const float Hop = 0.2f;

    /// <summary>Seconds by which it looks ahead of him there.</summary>
    const float Soon = 0.05f;

    /// <summary>Metres over the ground at which it stays: from lower down who lies there would be a strip on the horizon.</summary>
    const float OverGround = 0.8f;

    /// <summary>m/s from which on he has a way, and at which he is led as far as can be; the degrees that the camera turns with it in a real second.</summary>
    const float Slow = 3, Quick = 12, TurnRate = 35;

    /// <summary>The share of the way to another lead and height, and back to its distance, that it goes in a real second.</summary>
    const float LeadRate = 4, DistanceRate = 3;

    readonly Vantage vantage = new();
    readonly List<RayHit> inWay = [];
    bool isShown;
    float heading, aside, away, lift;
    Vector3 ahead;

    internal override bool FollowsHead => true;

    /// <summary>He has crashed; the first time counts.</summary>
    public void Begin() => IsOn = distance > 0 && Canvas.HasRoomBeside;

    public override bool Frame()
    {
        if (GameManager.win || !GameManager.inGameplay || GameRun.Now.AwaitsCard || RagdollController.Ins is not { } driver)
        {
            if (isShown)
                Rig.CutToView();
            isShown = false;
            End();
            return false;
        }
        var (at, velocity) = (Rig.AboveSurface(driver.position), driver.velocity);
        float usual = distance + (driver.ragdollEnabled || driver.physicRagdollEnabled ? 0 : SeatedPerMetre * Rig.ReachBack);
        bool begins = !isShown;
        if (begins)
            (isShown, heading, ahead, lift, away, aside) = (true, Angles.Heading(velocity), default, 0, usual, changesSides ? Rota.Next([side, -side], static side => $"thrown {side}") : side);
        else
            TurnWith(velocity);
        float share = MathF.Min(LeadRate * Clock.UnscaledDelta, 1);
        ahead = Ease.Mix(ahead, lead * Math.Clamp(velocity.Length() / Quick, 0, 1) * Vectors.Unit(velocity.WithY(0)), share);
        var shot = Rig.ShotOf(at, new(tilt, heading + aside, 0), usual * Vector3.UnitY) with { Head = Rig.Face, Face = faceWorth, Cuts = true };
        if (begins)
        {
            vantage.Cut(shot);
            Rig.LookFromNear();
            Rig.CutSight();
        }
        var turn = shot.Turn + vantage.Seek(shot);
        if (Room(shot, WayOf(turn), usual) < away - Hop)
        {
            vantage.LookNow();   // else one would see him from too near first, and then from elsewhere
            turn = shot.Turn + vantage.Seek(shot);
            away = MathF.Min(away, Room(shot with { Player = at + Soon * velocity }, WayOf(turn), usual));   // else what he flies past next would bring it nearer a picture later
        }
        var way = WayOf(turn);
        away = MathF.Min(Ease.Mix(away, usual, MathF.Min(DistanceRate * Clock.UnscaledDelta, 1)), Room(shot, way, usual));
        var place = at + ahead - new Vector3(0, below, 0);
        lift = Ease.Mix(lift, TooLow(place + away * way), share);
        Rig.Show(place + lift * Vector3.UnitY, turn, away * Vector3.UnitY);
        return true;
    }

    /// <summary>From him to the eye.</summary>
    static Vector3 WayOf(Vector3 turn) => Vector3.Transform(Vector3.UnitY, Angles.ToTurn(turn));

    /// <summary>Metres that the eye would have to be higher there.</summary>
    float TooLow(Vector3 eye) =>
        PhysicsWorld.Raycast(eye + below * Vector3.UnitY, -Vector3.UnitY, out var ground, below + OverGround, triggersToo: false) && ground.Body is null
            ? below + OverGround - ground.Distance : 0;

    /// <summary>Thrown back by a wall he flies through the picture: the camera doesn't spin round with him.</summary>
    void TurnWith(Vector3 velocity)
    {
        float turn = Angles.Between(heading, Angles.Heading(velocity)), most = TurnRate * Clock.UnscaledDelta;
        if (velocity.WithY(0).Length() > Slow && MathF.Abs(turn) < 90)
            heading += Math.Clamp(turn, -most, most);
    }

    /// <summary>
    /// Metres to the first wall or ground, up to the usual distance. From above him, as <see cref="Vantage"/> looks: beside who lies next to a low rim there is
    /// room over it.
    /// </summary>
    float Room(in Vantage.Shot shot, Vector3 towards, float usual)
    {
        var above = shot.Above * Vector3.UnitY;
        var way = usual * towards - above;
        inWay.Clear();
        PhysicsWorld.SphereCastAll(shot.Player + above, EyeRadius, way, inWay, way.Length(), triggersToo: false);
        foreach (var hit in inWay)
            if (hit.Normal != default && hit.Body is null && Vector3.Dot(hit.Normal, towards) < -Across)
                return MathF.Max(hit.Distance, Nearest);
        return usual;
    }
}
