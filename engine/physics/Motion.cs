using System.Numerics;

namespace Tumble.Physics;

/// <summary>Who leads whom: the solver the transform, or the transform the solver.</summary>
abstract class Motion(Actor actor)
{
    protected Actor Actor => actor;

    /// <summary>What the transform shows by our doing. Anything else was somebody's wish.</summary>
    protected Pose Shown { get; set; } = Pose.Of(actor.Transform);

    /// <summary>Of the centre of mass, in metres a second.</summary>
    public abstract Vector3 Velocity { get; set; }

    /// <summary>Radians a second.</summary>
    public abstract Vector3 Spin { get; set; }

    /// <summary>The velocity before the step changed it: what a hit is measured by.</summary>
    public Vector3 VelocityBefore { get; protected set; }

    /// <summary>Looks whether somebody moved the transform since it was last seen.</summary>
    public abstract void NoticeWrite();

    public abstract void Begin(in Step step);

    /// <summary>Takes over what the solver has made of the body, and says whether it moved.</summary>
    public abstract bool End(in Step step);

    /// <summary>The transform shows the pose so far (0 to 1) from the last but one to the last.</summary>
    public abstract void Draw(float blend);

    protected void Show(in Pose pose)
    {
        Shown = pose;
        actor.Transform.Follow(pose.Position, pose.Turn);
    }
}
