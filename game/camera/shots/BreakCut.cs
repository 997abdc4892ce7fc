using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>The first broken bone: while the game nearly stands still the camera is close to it, on the side on which it is seen.</summary>
public sealed class BreakCut : Cut
{
    /// <summary>Metres from the driver; with 0 a break is shown as any other moment.</summary>
    public float distance;

    /// <summary>The share of that from which he is seen in a wide window: there his arms have room.</summary>
    public float inWide = 1;

    /// <summary>Degrees of the rig's tilt, from high above him to below, one run after the other if his face is seen as well; and a real second of its way round him.</summary>
    public float[] tilts = [-74, -86, -62, -100, -45];
    public float orbit = 14;

    /// <summary>He turns to the camera, whole, and it looks the way he flew: behind him one sees what he has hit.</summary>
    public bool facesHim;

    /// <summary>What it is worth that sky and far places fill the picture round him: among what has come down one wouldn't know where he is.</summary>
    public float openWorth;

    /// <summary>Degrees by which it then looks past that, one run after the other: along a wall there is more to be seen than a wall.</summary>
    public float[] past = [0];

    /// <summary>What it is worth that the limb is before the body, and that one sees his face: it is the joke.</summary>
    const float LimbWorth = 1.2f, FaceWorth = 3;

    /// <summary>What it is worth to see him from before or behind: there his limbs spread to all sides.</summary>
    const float SpreadWorth = 2.4f;

    /// <summary>Degrees by which the side that it would like is elsewhere in the next run, and what that is worth, as is the next tilt: breaks are much alike.</summary>
    const float NextSide = 137, SideWorth = 0.5f, TiltWorth = 0.4f;

    /// <summary>What it is worth to look the way he flew, if he turns to us.</summary>
    const float AheadWorth = 1.5f;

    /// <summary>Degrees by which he turns his head to us at most: else his crown may hide his face, or himself.</summary>
    const float Neck = 75;

    /// <summary>What each part of him costs that something hides.</summary>
    const float HiddenWorth = 4;

    /// <summary>Degrees between the sides that it tries, and metres round each line of sight that have to be free.</summary>
    const int SideStep = 30;
    const float SightRadius = 0.15f;

    /// <summary>Real seconds until it is over in any case, and for which it goes on though the game has hardly slowed down yet.</summary>
    const float Longest = 2.5f, SlowsDown = 0.3f;

    /// <summary>Metres by which he is above the middle: his bones are told below.</summary>
    const float Lift = 0.35f;

    /// <summary>Where it looks for them, in parts of half the picture, and the metres from which on a place is far.</summary>
    static readonly Vector2[] round = [new(-0.75f, 0.7f), new(0, 0.8f), new(0.75f, 0.7f), new(-0.85f, 0), new(0.85f, 0), new(-0.7f, -0.5f), new(0.7f, -0.5f)];
    const float Far = 14;

    static readonly Predicate<RayHit> isNotHis = hit => RagdollController.Ins?.Owns(hit.Object) != true;

    /// <summary>So many so far: each is seen from another side.</summary>
    static int shown;

    readonly List<RayHit> inWay = [];
    readonly StarPose pose = new();

    Transform? breaking, head;
    double start;
    float tilt, yaw;

    float Away => distance * (Canvas.HasRoomBeside ? inWide : 1);

    public override bool IsOn => breaking is not null;

    /// <summary>One was shown, or is.</summary>
    public bool HasBegun => start > 0;

    public void Begin(Transform limb)
    {
        (breaking, start) = (limb, Clock.RealTime);
        Rig.LookFromNear();   // the flight's view was wide, and would show him small
        head = Faces.HeadOf(Rig.target!);
        shown++;
        (tilt, yaw) = BestView(limb, head);
        pose.Begin(Rig.target!, limb);
        Rig.CutSight();
    }

    public void End() => breaking = null;

    static void Reset() => shown = 0;

    /// <summary>Where the face is seen, the limb is before the body, and nothing hides them; another one than in the run before if that is as good.</summary>
    (float Tilt, float Side) BestView(Transform limb, Transform head)
    {
        var player = Rig.target!.Position;
        var outwards = Vectors.Unit((limb.Position - player).WithY(0));
        var trunk = StarPose.TrunkOf(head, limb);   // as he will be spread, whatever heap he is now
        var (spine, chest) = (Vector3.Transform(Vector3.UnitY, trunk), Vector3.Transform(Vector3.UnitZ, trunk));
        var ahead = Vector3.Transform(Vectors.Unit(Rig.Cam.Transform.Forward.WithY(0)), Angles.ToTurn(0, past[shown % past.Length], 0));   // so far he was seen from behind
        var (best, most) = ((tilts[0], 0f), float.NegativeInfinity);
        for (int next = 0; next < tilts.Length; next++)
            for (int side = 0; side < 360; side += SideStep)
            {
                var way = Vector3.Transform(Vector3.UnitY, Angles.ToTurn(tilts[next], side, 0));
                float worth = (facesHim ? -AheadWorth * Vector3.Dot(way, ahead)
                    : LimbWorth * Vector3.Dot(way, outwards) + FaceWorth * (Vector3.Dot(Vector3.Transform(Vector3.UnitZ, TurnedTo(way, trunk)), way) - MathF.Abs(Vector3.Dot(way, spine)))
                        + SpreadWorth * MathF.Abs(Vector3.Dot(way, chest))) + SideWorth * MathF.Cos(float.DegreesToRadians(side - shown * NextSide)) + (next == shown % tilts.Length ? TiltWorth : 0);
                if (worth + openWorth > most && (worth += openWorth == 0 ? 0 : openWorth * Openness(player + Away * way, way)) > most
                    && (worth -= HiddenWorth * Hidden(player + Away * way, limb, head)) > most)
                    (best, most) = ((tilts[next], side), worth);
            }
        return best;
    }

    /// <summary>The turn of his head as he looks that way, as far as his neck lets him.</summary>
    static Quaternion TurnedTo(Vector3 way, Quaternion ahead)
    {
        var face = Vector3.Transform(Vector3.UnitZ, ahead);
        float angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(face, way), -1, 1)), float.DegreesToRadians(Neck));
        return Quaternion.CreateFromAxisAngle(Vectors.Unit(Vector3.Cross(face, way)), angle) * ahead;
    }

    /// <summary>How much of him something hides from there: the limb, his head, his middle.</summary>
    int Hidden(Vector3 eye, Transform limb, Transform head)
    {
        int hidden = 0;
        foreach (var part in (ReadOnlySpan<Transform>)[limb, head, Rig.target!])
        {
            var way = eye - part.Position;
            inWay.Clear();
            PhysicsWorld.SphereCastAll(part.Position, SightRadius, way, inWay, way.Length(), triggersToo: false);
            if (inWay.Exists(isNotHis))
                hidden++;
        }
        return hidden;
    }

    /// <summary>How far one sees round him from there, 0 to 1.</summary>
    float Openness(Vector3 eye, Vector3 way)
    {
        var right = Vectors.Unit(Vector3.Cross(Vector3.UnitY, -way));
        var up = Vector3.Cross(-way, right);
        float half = MathF.Tan(float.DegreesToRadians(NearView / 2)), open = 0;
        foreach (var spot in round)
        {
            var sight = half * (spot.X * Rig.Cam.Shape * right + spot.Y * up) - way;
            open += PhysicsWorld.Raycast(eye, sight, out var hit, Far, triggersToo: false) && isNotHis(hit) ? hit.Distance / Far : 1;
        }
        return open / round.Length;
    }

    /// <returns>False once the game goes on.</returns>
    public override bool Frame()
    {
        float since = Clock.RealSince(start);
        if (!Alive(breaking) || !Alive(head) || since > Longest || since > SlowsDown && Clock.Scale > CameraMove.SlowMotion || !GameManager.inGameplay)
        {
            End();
            return false;
        }
        var place = (Rig.target!.Position + breaking.Position + head.Position) / 3 - new Vector3(0, Lift, 0);
        Rig.Show(place, new(tilt, yaw + orbit * since, 0), Away * Vector3.UnitY);
        pose.Hold();
        if (facesHim)
            pose.Face(Rig.Cam.Transform.Position);
        if (head != Rig.target)
            head.Rotation = TurnedTo(Vectors.Unit(Rig.Cam.Transform.Position - head.Position), head.Object.Parent?.Transform.Rotation ?? head.Rotation);
        return true;
    }
}
