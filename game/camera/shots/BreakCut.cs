using Hurtle.Ragdolls;
using Tumble.Physics;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>The first broken bone: while the game nearly stands still the camera is close to it, on the side on which it is seen.</summary>
public sealed class BreakCut : Cut
{
    /// <summary>Metres from the driver; with 0 a break is shown as any other moment.</summary>
    public float distance;

    /// <summary>Degrees of the rig's tilt, one run after the other, and a real second of its way round him.</summary>
    public float[] tilts = [-74, -86, -62];
    public float orbit = 14;

    /// <summary>Degrees by which the side that it would like is elsewhere in the next run, and what that is worth: breaks are much alike.</summary>
    const float NextSide = 137, SideWorth = 0.9f;

    /// <summary>Degrees between the sides that it tries, and metres round each line of sight that have to be free.</summary>
    const int SideStep = 30;
    const float SightRadius = 0.15f;

    /// <summary>Real seconds until it is over in any case, and for which it goes on though the game has hardly slowed down yet.</summary>
    const float Longest = 2.5f, SlowsDown = 0.3f;

    /// <summary>Metres by which he is above the middle: his bones are told below.</summary>
    const float Lift = 0.35f;

    static readonly Predicate<RayHit> isNotHis = hit => RagdollController.Ins?.Owns(hit.Object) != true;

    /// <summary>So many so far: each is seen from another side.</summary>
    static int shown;

    readonly List<RayHit> inWay = [];

    Transform? breaking, head;
    double start;
    float tilt, yaw;

    public override bool IsOn => breaking is not null;

    /// <summary>One was shown, or is.</summary>
    public bool HasBegun => start > 0;

    public void Begin(Transform limb)
    {
        (breaking, start) = (limb, Clock.RealTime);
        Rig.LookFromNear();   // the flight's view was wide, and would show him small
        head = Faces.HeadOf(Rig.target!);
        tilt = tilts[++shown % tilts.Length];
        yaw = BestSide(limb, head);
        Rig.CutSight();
    }

    public void End() => breaking = null;

    static void Reset() => shown = 0;

    /// <summary>Where the limb is before the body, the face is seen, and nothing hides them; another one than in the run before if that is as good.</summary>
    float BestSide(Transform limb, Transform head)
    {
        var player = Rig.target!.Position;
        var outwards = (limb.Position - player).WithY(0);
        float best = 0, most = float.NegativeInfinity;
        for (int side = 0; side < 360; side += SideStep)
        {
            var way = Vector3.Transform(Vector3.UnitY, Angles.ToTurn(tilt, side, 0));
            float worth = 2 * Vector3.Dot(way, Vectors.Unit(outwards)) + 1.5f * Faces.Shown(head, side)
                + SideWorth * MathF.Cos(float.DegreesToRadians(side - shown * NextSide)) - 4 * Hidden(player + distance * way, limb, head);
            if (worth > most)
                (best, most) = (side, worth);
        }
        return best;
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
        Rig.Show(place, new(tilt, yaw + orbit * since, 0), distance * Vector3.UnitY);
        return true;
    }
}
