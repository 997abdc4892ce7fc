using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Takes the spin out of its body for a moment after something has hit the collider on this object.</summary>
public sealed class SlowRigidbodyRotate : Component
{
    /// <summary>Factor on the drag of the spin, and the seconds of game time from the last hit on.</summary>
    const float Much = 10, Lasts = 1.5f;

    static readonly PerRun<bool> isSlowed = new(false);
    static readonly PerRun<float> end = new(0);

    /// <summary>One body is slowed; a hit on another only makes that last longer.</summary>
    public static bool IsRigidSlowed { get => isSlowed.Value; private set => isSlowed.Value = value; }
    public static float TimeToEndSlowingRotate { get => end.Value; private set => end.Value = value; }

    Body? rigid;
    Collider? collider;
    RigidEventSender? rigidEvents;
    float defaultAngularDrag;

    protected override void OnCreated()
    {
        rigid = Object.InParents<Body>();
        collider = Get<Collider>();
        if (rigid is null)
        {
            Destroy(this);
            return;
        }
        defaultAngularDrag = rigid.AngularDrag;
        rigidEvents = rigid.Get<RigidEventSender>() ?? rigid.Object.Add<RigidEventSender>();
        rigidEvents.OnCollisionEnterEvent += OnCollisionEnterEvent;
    }

    public void OnCollisionEnterEvent(Collider c)
    {
        if (c != collider)
            return;
        TimeToEndSlowingRotate = Clock.Now + Lasts;
        if (!IsRigidSlowed)
            Run(Slow());
    }

    IEnumerator Slow()
    {
        IsRigidSlowed = true;
        rigid!.AngularDrag = defaultAngularDrag * Much;
        while (Clock.Now <= TimeToEndSlowingRotate)
            yield return null;
        Release();
    }

    void Release()
    {
        IsRigidSlowed = false;
        rigid.OrNull()?.AngularDrag = defaultAngularDrag;
    }

    protected override void OnDisabled()
    {
        if (rigid is null)
            return;
        StopAll();
        Release();
    }

    protected override void OnDestroyed()
    {
        if (Alive(rigidEvents))
            rigidEvents.OnCollisionEnterEvent -= OnCollisionEnterEvent;
    }
}
