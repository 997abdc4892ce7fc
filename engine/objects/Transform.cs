using System.Numerics;
using Tumble.Maths;
using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>
/// Where an object is, relative to its parent and in the world: x right, y up, z forward, left-handed, in metres and degrees.
/// </summary>
public class Transform : EngineObject
{
    Vector3 localPosition, localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    Matrix4x4 world;
    Quaternion rotation;
    bool isStale = true, isFree;

    public SceneObject Object { get; internal set; } = null!;
    public override string Name { get => Object.Name; set => Object.Name = value; }
    internal override bool IsGone => Object.IsGone;
    internal override void Doom() => Object.Doom();

    Transform? Above => Object.Parent?.Transform;

    /// <summary>What the stored pose is relative to.</summary>
    Transform? Parent => isFree ? null : Above;

    /// <summary>Another number after each change of the world pose, whoever caused it, since that was last read.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// The number of the last write to this transform itself; those to its parents aren't meant, nor what physics solved. All transforms
    /// share the count: on the way up from an object, the greatest number is the newest write that may have moved it.
    /// </summary>
    public int OwnVersion { get; private set; }

    /// <summary>The number of the last write to any transform.</summary>
    internal static int LastWrite { get; private set; }

    /// <summary>The newest write that may have moved it in the world: its own, or one to a parent that takes it along.</summary>
    internal int NewestWrite
    {
        get
        {
            int newest = OwnVersion;
            for (var parent = Parent; parent is not null; parent = parent.Parent)
                newest = Math.Max(newest, parent.OwnVersion);
            return newest;
        }
    }

    /// <summary>
    /// Set by physics for what moves by itself although it hangs below a parent: the parent takes it along no more. Local values still
    /// read and write as relative to the parent.
    /// </summary>
    internal bool IsFree
    {
        get => isFree;
        set
        {
            if (isFree == value)
                return;
            var before = World;
            var turn = Rotation;
            isFree = value;
            Restore(before, turn);
        }
    }

    public Vector3 LocalPosition
    {
        get => isFree && Above is { } parent ? parent.ToLocal(localPosition) : localPosition;
        set { if (Takes(value)) { localPosition = isFree && Above is { } parent ? parent.ToWorld(value) : value; Changed(); } }
    }

    public Quaternion LocalRotation
    {
        get => isFree && Above is { } parent ? Quaternion.Inverse(parent.Rotation) * localRotation : localRotation;
        set { if (Takes(value)) { localRotation = isFree && Above is { } parent ? parent.Rotation * value : value; Changed(); } }
    }

    public Vector3 LocalScale
    {
        get => isFree && Above is { } parent ? Vectors.Share(localScale, parent.Scale) : localScale;
        set { if (Takes(value)) { localScale = isFree && Above is { } parent ? value * parent.Scale : value; Changed(); } }
    }

    /// <summary>Degrees: roll about z, then pitch about x, then yaw about y; reads back as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.FromTurn(LocalRotation);
        set => LocalRotation = Angles.ToTurn(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set { if (Takes(value)) { localPosition = Inside(value); Changed(); } }
    }

    public Quaternion Rotation
    {
        get { Refresh(); return rotation; }
        set
        {
            if (!Takes(value))
                return;
            localRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
            Changed();
        }
    }

    public Vector3 Euler
    {
        get => Angles.FromTurn(Rotation);
        set => Rotation = Angles.ToTurn(value);
    }

    /// <summary>The size along the object's own axes in the world; near enough where a parent is scaled unevenly and turned.</summary>
    public Vector3 Scale
    {
        get
        {
            var m = World * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation));
            return new Vector3(m.M11, m.M22, m.M33);
        }
    }

    /// <summary>Turns points of this object into points of the world (row vectors).</summary>
    public Matrix4x4 World { get { Refresh(); return world; } }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, World);
    public Vector3 ToLocal(Vector3 worldPoint) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(worldPoint, inverse) : worldPoint - world.Translation;

    /// <summary>Turns a direction without its length changing.</summary>
    public Vector3 ToWorldDirection(Vector3 local) => Vector3.Transform(local, Rotation);
    public Vector3 ToLocalDirection(Vector3 worldDirection) => Vector3.Transform(worldDirection, Quaternion.Inverse(Rotation));

    /// <summary>Sets place and turn in the world together.</summary>
    public void Place(Vector3 position, Quaternion turn)
    {
        if (Takes(position))
            localPosition = Inside(position);
        Rotation = turn;
    }

    public void LookAt(Vector3 point) => Rotation = Angles.Look(point - Position);

    /// <summary>Turns about the object's own axes, in degrees.</summary>
    public void Turn(Vector3 degrees)
    {
        if (!Takes(degrees))
            return;
        localRotation = Quaternion.Normalize(localRotation * Angles.ToTurn(degrees));
        Changed();
    }

    /// <summary>Moves the pose as physics solved it: no change that physics would take for somebody's wish.</summary>
    internal void Follow(Vector3 position, Quaternion turn)
    {
        int own = OwnVersion, last = LastWrite;
        Place(position, turn);
        OwnVersion = own;
        LastWrite = last;
    }

    /// <summary>Finds the local pose that gives this pose in the world below the present parent.</summary>
    internal void Restore(Matrix4x4 before, Quaternion turn)
    {
        var parent = Parent;
        if (parent is not null && Matrix4x4.Invert(parent.World, out var inverse))
            before *= inverse;
        localRotation = parent is null ? turn : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * turn);
        localPosition = FromShown(before.Translation);
        var unturned = before * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(localRotation));
        localScale = new Vector3(unturned.M11, unturned.M22, unturned.M33);
    }

    /// <param name="isRestored">The local pose was written so that the world pose stayed.</param>
    internal void ParentChanged(bool isRestored)
    {
        isStale = false;   // so that the change reaches the children, whatever was stale before
        OwnVersion = ++LastWrite;
        MarkStale();
        if (isRestored)
            PoseChanged();
        TreeChanged();
    }

    /// <summary>The parent or the order of siblings is another one.</summary>
    protected internal virtual void TreeChanged() { }

    /// <summary>The pose of the transform itself was written.</summary>
    protected virtual void PoseChanged() { }

    /// <summary>
    /// Where a local position really lies in the parent's space: rectangles change sides here for right-to-left languages, and go to a wide
    /// window's edges, and nobody who moves them needs to know.
    /// </summary>
    protected virtual Vector3 ToShown(Vector3 position) => position;

    /// <summary>The way back: the local position that shows there.</summary>
    protected virtual Vector3 FromShown(Vector3 shown) => shown;

    /// <summary>What to store for a point of the world.</summary>
    Vector3 Inside(Vector3 worldPoint) => FromShown(Parent is { } parent ? parent.ToLocal(worldPoint) : worldPoint);

    /// <summary>One number gone wrong would spread to children, physics and picture: such a write is refused.</summary>
    internal bool Takes(Vector3 value) => Vectors.IsFinite(value) || Refuse(value);

    internal bool Takes(Quaternion turn) => turn.LengthSquared() is > 0 and < float.PositiveInfinity || Refuse(turn);

    bool Refuse(object value)
    {
        EngineLog.Error($"{value} can't place, turn, scale or push anything", this);
        return false;
    }

    void Changed()
    {
        OwnVersion = ++LastWrite;
        MarkStale();
        PoseChanged();
    }

    void MarkStale()
    {
        Version++;
        if (isStale)
            return;   // then all below it are stale too
        isStale = true;
        foreach (var child in Object.children)
            if (!child.Transform.isFree)
                child.Transform.MarkStale();
    }

    void Refresh()
    {
        if (!isStale)
            return;
        var local = Matrix4x4.CreateFromQuaternion(localRotation);
        local.M11 *= localScale.X; local.M12 *= localScale.X; local.M13 *= localScale.X;
        local.M21 *= localScale.Y; local.M22 *= localScale.Y; local.M23 *= localScale.Y;
        local.M31 *= localScale.Z; local.M32 *= localScale.Z; local.M33 *= localScale.Z;
        local.Translation = ToShown(localPosition);
        if (Parent is { } parent)
        {
            world = local * parent.World;
            rotation = Quaternion.Normalize(parent.rotation * localRotation);
        }
        else
        {
            world = local;
            rotation = localRotation;
        }
        isStale = false;
    }
}
