using System.Numerics;
using Jitter2.Dynamics;

namespace Tumble.Physics;

/// <summary>
/// A kinematic body, or a collider without one: it goes where its transform and its parents take it, or where a move sends it, and pushes
/// what is in the way.
/// </summary>
sealed class LedMotion(Actor actor) : Motion(actor)
{
    /// <summary>Metres that it can move in a step. What goes further was put somewhere else, and pushes nothing.</summary>
    const float LongestMove = 1;

    readonly RigidBody rigid = actor.Rigid;
    Pose goal = actor.Now, before = actor.Now;
    Vector3 velocity, spin;

    /// <summary>How long it was on the way that it makes in this step: longer than the step where several frames have moved it.</summary>
    float secondsOnWay;

    int seenWrite = actor.Transform.NewestWrite, seenVersion = actor.Transform.Version;

    /// <summary>Sent somewhere by a move, and drawn on its way; and carried on by a parent that moves.</summary>
    bool isSent, isOnWay, isCarried;

    FramesMoved framesMoved;

    /// <summary>Where it is going.</summary>
    public Pose Goal => isSent ? goal : Pose.Of(Actor.Transform);

    public override Vector3 Velocity
    {
        get => Actor.Carrier?.VelocityAt(Pose.Of(Actor.Transform).ToWorld(Actor.Centre)) ?? velocity;
        set { }
    }

    public override Vector3 Spin { get => Actor.Carrier?.AngularVelocity ?? spin; set { } }

    public void MoveTo(in Pose pose)
    {
        if (!Actor.Transform.Takes(pose.Position) || !Actor.Transform.Takes(pose.Turn))
            return;
        isSent = true;
        goal = pose;
    }

    public override void NoticeWrite()
    {
        int write = Actor.Transform.NewestWrite;
        if (write == seenWrite)
            return;
        seenWrite = write;
        framesMoved.Note();
        // For whoever casts a ray before the next step. In the step it still moves there from where it was, and pushes.
        Actor.Shift(Pose.Of(Actor.Transform));
    }

    public override void Begin(in Step step)
    {
        VelocityBefore = velocity;
        secondsOnWay = step.Seconds;
        if (!isSent && !isCarried && Actor.Transform.Version == seenVersion)
            return;
        if (!isSent)
            goal = Pose.Of(Actor.Transform);
        secondsOnWay = framesMoved.TakeSeconds(step);
        if (isSent || !goal.IsNear(Actor.Now))
            Aim(isSent ? Pose.Between(Actor.Now, goal, step.Share) : goal);
        VelocityBefore = velocity;
        if (!Actor.IsSolid || velocity == default && spin == default)
            return;
        if (rigid.MotionType == MotionType.Static)
            rigid.MotionType = MotionType.Kinematic;
        rigid.Velocity = velocity;
        rigid.AngularVelocity = spin;
    }

    void Aim(in Pose next)
    {
        if (Vector3.DistanceSquared(next.Position, Actor.Now.Position) > LongestMove * LongestMove)
            Actor.PutAt(next);
        else
            Actor.Shift(Actor.Now);
        Measure(next);
    }

    void Measure(in Pose next)
    {
        velocity = (next.ToWorld(Actor.Centre) - Actor.Now.ToWorld(Actor.Centre)) / secondsOnWay;
        spin = Actor.Now.SpinTo(next, secondsOnWay);
    }

    public override bool End(in Step step)
    {
        before = Actor.Now;
        if (!isSent && Actor.Transform.Version == seenVersion)
        {
            velocity = spin = default;
            return isOnWay = isCarried = false;
        }
        var pose = isSent ? Pose.Between(Actor.Now, goal, step.Share) : Pose.Of(Actor.Transform);
        isCarried = !isSent && !pose.IsNear(goal);
        Measure(pose);
        if (rigid.MotionType == MotionType.Kinematic)
            rigid.Data.Velocity = rigid.Data.AngularVelocity = default;
        Actor.Arrive(pose);
        if (isSent)
            Show(pose);
        isOnWay = isSent;
        isSent &= !step.IsLast;
        seenVersion = Actor.Transform.Version;
        return true;
    }

    public override void Draw(float blend)
    {
        if (!isOnWay)
            return;
        Show(blend >= 1 ? Actor.Now : Pose.Between(before, Actor.Now, blend));
        seenVersion = Actor.Transform.Version;
    }
}
