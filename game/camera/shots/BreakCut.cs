using Hurtle.Ragdolls;
using Tumble.UI;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>The first broken bone: while the game nearly stands still he turns to the camera, which is close to him and looks the way he flew: behind him one sees what he has hit.</summary>
public sealed class BreakCut : Cut
{
    /// <summary>Metres from the driver; with 0 a break is shown as any other moment.</summary>
    public float distance;

    /// <summary>Degrees of the rig's tilt, and by which it looks past the way he flew halfway through, one run after the other: along a wall there is more to be seen than a wall.</summary>
    public Vector2[] turns = [new(-86, 35), new(-94, -35), new(-80, 35), new(-86, -35), new(-94, 35), new(-80, -35)];

    /// <summary>Degrees of its way round him in a real second, on from what he has hit to what is beside that, and the real seconds until halfway.</summary>
    const float Orbit = 22, Halfway = 0.75f;

    /// <summary>The share of the distance that is left in a wide window: there his arms have room.</summary>
    const float InWide = 0.9f;

    /// <summary>Degrees by which he turns his head to us at most, as long as his body isn't there yet.</summary>
    const float Neck = 75;

    /// <summary>Real seconds until it is over in any case, and for which it goes on though the game has hardly slowed down yet.</summary>
    const float Longest = 2.5f, SlowsDown = 0.3f;

    /// <summary>Metres by which he is above the middle: his bones are told below.</summary>
    const float Lift = 0.35f;

    readonly Vantage vantage = new();
    readonly StarPose pose = new();

    Transform? breaking, head;
    double start;
    Vector3 turn;
    float orbit;
    bool waits;

    /// <summary>One was shown, or is.</summary>
    public bool HasBegun => start > 0;

    public void Begin(Transform limb)
    {
        waits = Rig.IsGlimpse && Rig.Moment is null or ThrownCut;
        (IsOn, breaking, start, head) = (true, limb, Clock.RealTime, Rig.Face);
        if (!waits)
            CutTo();
    }

    void CutTo()
    {
        waits = false;
        var next = Rota.Next(turns, static turn => $"break {turn}");
        turn = new(next.X, Angles.Heading(Rig.Cam.Transform.Forward) + next.Y, 0);   // so far he was seen from behind
        orbit = MathF.CopySign(Orbit, next.Y);
        Rig.LookFromNear();   // the flight's view was wide, and would show him small
        vantage.Cut(ShotOf(turn));
        pose.Begin(Rig.target!, breaking!);
        Rig.CutSight();
    }

    internal override bool FollowsHead => true;

    /// <summary>Behind him is what he flew into, unless he would lie among so much of it that one wouldn't know where he is.</summary>
    Vantage.Shot ShotOf(Vector3 turned) =>
        new((Rig.target!.Position + breaking!.Position + head!.Position) / 3 - Lift * Vector3.UnitY, turned, distance * (Canvas.HasRoomBeside ? InWide : 1) * Vector3.UnitY) { Open = 1.5f, Up = 1.2f, Aside = 2 };

    /// <returns>False once the game goes on.</returns>
    public override bool Frame()
    {
        float since = Clock.RealSince(start);
        if (!Alive(breaking) || !Alive(head) || since > Longest || since > SlowsDown && Clock.Scale > CameraMove.SlowMotion || !GameManager.inGameplay)
        {
            End();
            return false;
        }
        if (waits && Rig.IsGlimpse)
            return false;
        if (waits)
            CutTo();
        Rig.Show(ShotOf(turn + new Vector3(0, orbit * (since - Halfway), 0)), vantage);
        var eye = Rig.Cam.Transform.Position;
        pose.Hold();
        pose.Face(eye);
        if (head != Rig.target)
            TurnHead(Vectors.Unit(eye - head.Position));
        return true;
    }

    void TurnHead(Vector3 way)
    {
        var ahead = head!.Object.Parent?.Transform.Rotation ?? head.Rotation;
        var face = Vector3.Transform(Vector3.UnitZ, ahead);
        float angle = MathF.Min(MathF.Acos(Math.Clamp(Vector3.Dot(face, way), -1, 1)), float.DegreesToRadians(Neck));
        head.Rotation = Quaternion.CreateFromAxisAngle(Vectors.Unit(Vector3.Cross(face, way)), angle) * ahead;
    }
}
