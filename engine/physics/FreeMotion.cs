/*
 * Moves a body by the solver and shows the result on its transform. NoticeWrite carries what
 * others wrote to the transform into the solver, Begin hands over gravity and pushes before a
 * step, End reads the solved pose after it, and Draw shows a blend of the last two. The pose drawn
 * can thus differ from Actor.Now, so NoticeWrite compares the transform with Shown and not with
 * Actor.Now.
 */
using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>A body that moves by itself: its transform shows what was solved, also if it hangs below a parent.</summary>
sealed class FreeMotion(Actor actor, Body body) : Motion(actor)
{
    readonly RigidBody rigid = actor.Rigid;
    /// <summary>
    /// Draw starts its blend at before, and TurnBack returns to clear. NoticeWrite has to move both
    /// along, or a body put elsewhere would be drawn sliding there, or be sent back to its old
    /// place.
    /// </summary>
    Pose before = actor.Now, clear = actor.Now;
    int seenWrite = actor.Transform.NewestWrite;
    bool isFresh = true, isMoving;

    public override Vector3 Velocity
    {
        get => rigid.Data.Velocity;
        set
        {
            rigid.Velocity = value;
            if (value != default)
                Waking.Wake(rigid);
        }
    }

    public override Vector3 Spin
    {
        get => rigid.Data.AngularVelocity;
        set
        {
            rigid.AngularVelocity = value;
            if (value != default)
                Waking.Wake(rigid);
        }
    }

    public override void NoticeWrite()
    {
        // Until its first step it still goes where its parents are put.
        int write = isFresh ? Actor.Transform.NewestWrite : Actor.Transform.OwnVersion;
        if (write == seenWrite)
            return;
        seenWrite = write;
        var pose = Pose.Of(Actor.Transform);
        if (pose.IsNear(Shown))
            return;
        // What was drawn is a little behind what was solved. So whoever only turns the body doesn't also set it back, and the other way round.
        var solved = pose;
        // With the body drawn at x = 4.8 and solved at x = 5, a write that only turns it keeps 5
        // for the solver and takes the new turn.
        if (pose.IsAt(Shown))
            (solved, before) = (solved with { Position = Actor.Now.Position }, before with { Turn = pose.Turn });
        else if (pose.IsTurnedLike(Shown))
            (solved, before) = (solved with { Turn = Actor.Now.Turn }, before with { Position = pose.Position });
        else
            before = pose;
        Shown = pose;
        clear = solved;
        Actor.PutAt(solved);
    }

    public override void Begin(in Step step)
    {
        ref var data = ref rigid.Data;
        // This assigns and doesn't add, so it must come before Push, which adds to the same field.
        if (isFresh || !data.IsActive)
            data.DeltaVelocity = body.UseGravity ? Actor.Gravity * step.Substep : default;   // the solver would begin a step late
        if (isFresh)
        {
            isFresh = false;
            Actor.Transform.IsFree = true;
            // NoticeWrite compares with OwnVersion from now on, so the mark must change to that
            // counter together with isFresh.
            seenWrite = Actor.Transform.OwnVersion;
        }
        if (!body.push.IsNone || !body.twist.IsNone)
            Push(step);
        // Read after Push, so it holds this step's kicks, but not gravity or spread pushes, which
        // wait in the delta fields.
        VelocityBefore = Velocity;
        Actor.LookAhead();
    }

    void Push(in Step step)
    {
        ref var data = ref rigid.Data;
        Vector3 lightness = data.InverseMassVector;
        var movable = new Vector3(Free(Freeze.PositionX), Free(Freeze.PositionY), Free(Freeze.PositionZ));
        data.DeltaVelocity += (body.push.SpreadImpulse * lightness + body.push.SpreadChange * movable) / step.SubstepsLeft;
        data.DeltaAngularVelocity += (Turned(body.twist.SpreadImpulse) + body.twist.SpreadChange) / step.SubstepsLeft;
        var kick = body.push.Impulse * lightness + body.push.Change;
        var spinKick = Turned(body.twist.Impulse) + body.twist.Change;
        body.push.Spend(step.Share);
        body.twist.Spend(step.Share);
        if (kick != default)
            Velocity += kick;
        if (spinKick != default)
            Spin += spinKick;
    }

    float Free(Freeze axis) => (body.Freeze & axis) == 0 ? 1 : 0;

    Vector3 Turned(Vector3 torque) => JVector.Transform(torque, rigid.Data.InverseInertiaWorld);

    public override bool End(in Step step)
    {
        ref var data = ref rigid.Data;
        if (!data.IsActive)
        {
            // Only the first step at rest gets here. It ends the blend at the solved pose, since
            // Draw does nothing once isMoving is false.
            if (isMoving)
            {
                Show(before = Actor.Now);
                Actor.HasMoved = true;
            }
            return isMoving = false;
        }
        if (!Actor.HasMoved && data.Velocity.LengthSquared() > 1)
            Actor.HasMoved = true;   // no longer where a scene put it
        float spin = data.AngularVelocity.Length();
        // Scales the whole vector, so the axis stays: a spin of 10 with a limit of 7 is multiplied
        // by 0.7.
        if (spin > body.MaxAngularSpeed)
            data.AngularVelocity *= body.MaxAngularSpeed / spin;
        before = Actor.Now;
        Actor.ReadSolved();
        if (Actor.IsThroughGround(ref clear, out var facing))
            TurnBack(facing);
        Show(Actor.Now);
        return isMoving = true;
    }

    /// <summary>To where it was, without the speed that took it through.</summary>
    void TurnBack(Vector3 facing)
    {
        Actor.Arrive(clear);
        ref var data = ref rigid.Data;
        // Only speed against facing is taken: with facing (0, 1, 0), a velocity of (3, -5, 0)
        // becomes (3, 0, 0).
        float into = Vector3.Dot(data.Velocity, facing);
        if (into < 0)
            data.Velocity -= (JVector)(facing * into);
    }

    public override void Draw(float blend)
    {
        if (isMoving)
            Show(blend >= 1 || body.Interpolation == Interpolation.None ? Actor.Now : Pose.Between(before, Actor.Now, blend));
    }
}
