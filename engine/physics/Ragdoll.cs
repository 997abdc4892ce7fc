using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>
/// Looks after a figure whose limbs are the bodies below its object, tied by character joints from the pelvis outwards: they don't hit each
/// other, don't whirl, come back when something tore them off, and are drawn without gaps.
/// </summary>
public sealed class Ragdoll : Component
{
    /// <summary>Metres that a joint may be open, and for how many seconds, before the figure is put together again.</summary>
    const float TornGap = 0.1f, TornTime = 0.2f;

    /// <summary>What a second on the ground takes of its speed and its spin.</summary>
    const float GroundDrag = 0.1f, GroundAngularDrag = 2.5f;

    static int lastGroup;

    readonly List<Body> limbs = [];
    readonly List<CharacterJoint> joints = [];
    readonly List<(float Drag, float AngularDrag)> inAir = [];
    float torn;

    /// <summary>Radians a second that a limb can turn, even within a hit.</summary>
    [Stored] public float MaxAngularSpeed { get; set; } = 30;

    /// <summary>Makes limbs harder to turn than their thin shapes say, which keeps their joints together.</summary>
    [Stored] public float InertiaFactor { get; set; } = 3;

    /// <summary>The pelvis first, parents before children.</summary>
    public IReadOnlyList<Body> Limbs => limbs;

    /// <summary>Whether it has touched anything since it was let go.</summary>
    public bool HasLanded { get; private set; }

    /// <summary>Metres that its worst joint is open.</summary>
    public float WorstGap
    {
        get
        {
            float worst = 0;
            foreach (var joint in joints)
                worst = MathF.Max(worst, joint.Gap);
            return worst;
        }
    }

    /// <summary>Degrees by which its worst joint is bent beyond its limits; 0 if none is.</summary>
    public float WorstBend
    {
        get
        {
            float worst = 0;
            foreach (var joint in joints)
                worst = MathF.Max(worst, joint.Excess);
            return worst;
        }
    }

    /// <summary>
    /// Lets it tumble, in the pose in which its bones are now and with the speed of what it hung on. It is moved out of walls and ground,
    /// and passes through the vehicle that it leaves until it is clear of it.
    /// </summary>
    public void LetGo(Body? vehicle = null)
    {
        HasLanded = false;
        torn = 0;
        vehicle = vehicle.OrNull();
        PhysicsWorld.Simulation.TakeIn();
        for (int i = 0; i < limbs.Count; i++)
        {
            limbs[i].IsKinematic = false;
            (limbs[i].Drag, limbs[i].AngularDrag) = inAir[i];
        }
        if (vehicle is not null)
            foreach (var limb in limbs)
                (limb.Velocity, limb.AngularVelocity) = (vehicle.VelocityAt(limb.WorldCentreOfMass), vehicle.AngularVelocity);
        FreeSpace.MoveOut(limbs, vehicle);
        if (vehicle is not null)
            PhysicsWorld.Simulation.Partings.Add(vehicle, limbs);
    }

    /// <summary>Puts each limb, as it is turned by now, where its joint has it; all go on as the pelvis does. For who has just been given another pose.</summary>
    public void Close()
    {
        foreach (var joint in joints)
            joint.Close();
        foreach (var limb in limbs)
            (limb.Velocity, limb.AngularVelocity) = (limbs[0].Velocity, default);
    }

    protected internal override void OnCreated()
    {
        Object.AllInChildren(limbs, inactiveToo: true);
        Object.AllInChildren(joints, inactiveToo: true);
        int group = ++lastGroup;
        foreach (var limb in limbs)
        {
            limb.Group = group;
            limb.InertiaFactor = InertiaFactor;
            limb.MaxAngularSpeed = MaxAngularSpeed;
            inAir.Add((limb.Drag, limb.AngularDrag));
        }
    }

    protected internal override void OnEnabled() => PhysicsWorld.Simulation.Ragdolls.Add(this);
    protected internal override void OnDisabled() => PhysicsWorld.Simulation.Ragdolls.Remove(this);

    /// <summary>A hit can spin a thin limb so fast that its joints come apart before the step is over.</summary>
    internal void LimitSpin()
    {
        foreach (var limb in limbs)
        {
            if (limb.Actor is not { } actor)
                continue;
            ref var spin = ref actor.Rigid.Data.AngularVelocity;
            float speed = spin.Length();
            if (speed > MaxAngularSpeed)
                spin *= MaxAngularSpeed / speed;
        }
    }

    internal void LookAfter(float seconds)
    {
        if (!HasLanded && Touches())
            Land();
        torn = IsTorn() ? torn + seconds : 0;
        if (torn < TornTime)
            return;
        torn = 0;
        PutTogether();
    }

    /// <summary>All limbs come back to the pelvis, and the whole to where there is room.</summary>
    void PutTogether()
    {
        Close();
        FreeSpace.MoveOut(limbs, null);
    }

    bool Touches()
    {
        foreach (var limb in limbs)
            if (limb.Actor is { Rigid.Contacts.Count: > 0 })
                return true;
        return false;
    }

    void Land()
    {
        HasLanded = true;
        foreach (var limb in limbs)
        {
            limb.Drag = MathF.Max(limb.Drag, GroundDrag);
            limb.AngularDrag = MathF.Max(limb.AngularDrag, GroundAngularDrag);
        }
    }

    bool IsTorn()
    {
        foreach (var joint in joints)
            if (joint.Projection && joint.Gap > TornGap)
                return true;
        return false;
    }

    /// <summary>Turns come from the bodies, places from the pelvis outwards along the joints: so the picture shows no gap.</summary>
    internal void DrawClosed()
    {
        foreach (var joint in joints)
            joint.DrawClosed();
    }
}
