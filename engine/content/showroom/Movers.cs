using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Content.Showroom;

/// <summary>Turns its object all the time.</summary>
public sealed class Turner : Component
{
    /// <summary>Degrees a second about the object's own axes.</summary>
    public Vector3 speed = new(0, 30, 0);

    protected internal override void OnFrame() => Transform.Turn(speed * Clock.Delta);
}

/// <summary>Keeps a camera behind something that moves, softly.</summary>
public sealed class Follower : Component
{
    public Transform? target;

    /// <summary>Metres from the target to the eye, along the world's axes.</summary>
    public Vector3 distance = new(0, 4, -10);

    /// <summary>Metres over the target to look at.</summary>
    public float over = 1;

    /// <summary>Seconds by which it lags behind.</summary>
    public float lag = 0.25f;

    Vector3 speed;

    public void Watch(SceneObject what) => target = what.Transform;

    protected internal override void OnFirstFrame() => Place(0);
    protected internal override void OnLateFrame() => Place(lag);

    void Place(float smoothTime)
    {
        if (!Alive(target))
            return;
        var goal = target.Position + distance;
        Transform.Position = smoothTime > 0 ? Spring.Damp(Transform.Position, goal, ref speed, smoothTime, Clock.Delta) : goal;
        Transform.LookAt(target.Position + new Vector3(0, over, 0));
    }
}

/// <summary>Shows the model of a wheel where its collider has it.</summary>
public sealed class WheelModel : Component
{
    public WheelBase? wheel;

    protected internal override void OnLateFrame()
    {
        if (!Alive(wheel))
            return;
        wheel.GetWorldPose(out var position, out var turn);
        Transform.Place(position, turn);
    }
}

/// <summary>Gives all bodies below its object a push when it is called. Those that are kinematic are held up to then.</summary>
public sealed class Thrower : Component
{
    /// <summary>Metres a second that they gain, along the object's axes.</summary>
    public Vector3 speed = new(0, 8, 0);

    public void Throw()
    {
        foreach (var body in Object.AllInChildren<Body>())
        {
            body.IsKinematic = false;
            body.AddForce(Transform.ToWorldDirection(speed), ForceMode.VelocityChange);
        }
    }
}

/// <summary>Puts a copy of a template where its object is, as often as it is called. The oldest goes when there are too many.</summary>
public sealed class Dropper : Component
{
    public SceneObject? what;

    public int most = 6;

    readonly Queue<SceneObject> dropped = new();

    public void Drop()
    {
        if (!Alive(what))
            return;
        var copy = what.Clone(Object);
        dropped.Enqueue(copy);
        if (dropped.Count > most)
            Destroy(dropped.Dequeue());
    }
}
