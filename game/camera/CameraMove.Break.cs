using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The first broken bone: while the game nearly stands still the camera is close to it, on the side on which it is seen.</summary>
public sealed partial class CameraMove
{
    /// <summary>Metres from the driver; with 0 a break is shown as any other moment.</summary>
    public float breakDistance;

    /// <summary>Degrees of the rig's tilt, and a real second of its way round him.</summary>
    public float breakTilt = -74, breakOrbit = 14;

    /// <summary>Degrees between the sides that it tries, and real seconds until the view counts as over.</summary>
    const int SideStep = 30;
    const float LongestBreak = 2.5f;

    /// <summary>The share of the way back to its distance that the camera goes in a second, where it else keeps to the flight's.</summary>
    const float BackFromBreak = 2;

    /// <summary>Metres by which he is above the middle: his bones are told below.</summary>
    const float BreakLift = 0.35f;

    Transform? breaking;
    float breakStart, breakYaw;

    /// <summary>The shot is on.</summary>
    public bool ShowsBreak => breaking is not null;

    /// <summary>That limb breaks, and the game slows down for it.</summary>
    public void ShowBreak(Transform limb)
    {
        if (breakDistance <= 0 || ShowsWin || !Alive(target))
            return;
        (breaking, breakStart, crashed) = (limb, Clock.Real, null);
        cam.fieldOfView = targetFieldOfView = NearView;   // the flight's was wide, and would show him small
        breakYaw = BestSide(limb);
        Get<ClearSight>()?.Cut();
    }

    /// <summary>Where the limb is before the body, the face is seen, and nothing hides them.</summary>
    float BestSide(Transform limb)
    {
        var outwards = (limb.Position - target!.Position).WithY(0);
        head = HeadOf(target);
        float best = 0, most = float.NegativeInfinity;
        for (int yaw = 0; yaw < 360; yaw += SideStep)
        {
            var way = Vector3.Transform(Vector3.UnitY, Turned(new(breakTilt, yaw, 0)));
            float worth = 2 * Vector3.Dot(way, Vectors.Unit(outwards)) + ShowsFace(head, yaw) - 4 * Hidden(target!.Position + breakDistance * way, limb, head);
            if (worth > most)
                (best, most) = (yaw, worth);
        }
        return best;
    }

    /// <summary>How much of him something hides from there: the limb, his head, his middle.</summary>
    int Hidden(Vector3 eye, Transform limb, Transform head)
    {
        int hidden = 0;
        foreach (var part in (ReadOnlySpan<Transform>)[limb, head, target!])
        {
            var way = eye - part.Position;
            inWay.Clear();
            PhysicsWorld.SphereCastAll(part.Position, 0.15f, way, inWay, way.Length(), triggersToo: false);
            if (inWay.Exists(isNotHis))
                hidden++;
        }
        return hidden;
    }

    static readonly Predicate<RayHit> isNotHis = hit => RagdollController.Ins?.Owns(hit.Object) != true;
    readonly List<RayHit> inWay = [];

    /// <returns>False once the game goes on.</returns>
    bool FrameBreak()
    {
        float since = Clock.Real - breakStart;
        if (!Alive(breaking) || !Alive(head) || since > LongestBreak || since > 0.3f && Clock.Scale > SlowMotion || !GameManager.inGameplay)
        {
            breaking = null;
            return false;
        }
        var place = (target!.Position + breaking.Position + head!.Position) / 3 - new Vector3(0, BreakLift, 0);
        Transform.Place(place, Turned(new(breakTilt, breakYaw + breakOrbit * since, 0)));
        camTrans.LocalPosition = breakDistance * Vector3.UnitY;
        if (jolt > 0)
            Quake();
        return true;
    }
}
