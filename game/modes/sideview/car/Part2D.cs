using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// A piece of the car that is held by joints. They can't break until the boost is over; then each one that does weakens the others, and what
/// is loose shrinks away.
/// </summary>
public sealed class Part2D : Component, IJointBroke2D
{
    /// <summary>Seconds of real time: from a break to what follows from it, and until what came off goes. It takes a second to.</summary>
    const float BreakDelay = 0.5f, StayTime = 2.5f;

    /// <summary>Newtons that each of its joints bears after the boost.</summary>
    public float brakeForce = 2000;

    /// <summary>Other parts that may come loose once this one is gone.</summary>
    public Part2D[] partsToEnable = [];

    /// <summary>Without this part the run is over.</summary>
    public bool isObligatory;

    /// <summary>The part can break off by itself; else another one has to go first.</summary>
    public bool enabledOnStart = true;

    /// <summary>How the part grips from the end of the boost on.</summary>
    public Grip? physicMaterialAfterJump;

    readonly List<Joint2D> myJoints = [];
    CarController? myCarController;
    Collider2D? coll2D;
    Body2D? rigid2D;

    public bool IsColliderEnabled => coll2D is { Enabled: true };
    public void EnableCollider(bool state) => coll2D?.Enabled = state;

    public bool AllJointsAreBreaked => myJoints.TrueForAll(static joint => !Alive(joint));

    protected override void OnCreated()
    {
        (coll2D, rigid2D, myCarController) = (Get<Collider2D>(), Get<Body2D>(), Object.InParents<CarController>());
        foreach (var joint in Object.AllInChildren<Joint2D>())
        {
            joint.BreakForce = float.PositiveInfinity;
            myJoints.Add(joint);
        }
        if (myCarController is not null)
            myCarController.OnJumpDelay += HandleJumpDelay;
    }

    protected override void OnDestroyed()
    {
        if (Alive(myCarController))
            myCarController.OnJumpDelay -= HandleJumpDelay;
    }

    public void HandleJumpDelay()
    {
        if (physicMaterialAfterJump is not null)
            coll2D?.Grip = physicMaterialAfterJump;
        if (enabledOnStart)
            SetBreakForce();
    }

    public void EnablePart()
    {
        rigid2D?.IsKinematic = false;
        SetBreakForce();
    }

    void SetBreakForce()
    {
        foreach (var joint in myJoints)
            if (Alive(joint))
                joint.BreakForce = brakeForce;
    }

    public void OnJointBroke(Joint2D joint)
    {
        if (!myJoints.Contains(joint))
            return;
        Report.Write("PartLost", ("part", Object.Name));
        if (AllJointsAreBreaked)
            Get<StepsAside>()?.Begin();   // what rubs along the car looks as if it still hung on it
        Run(Weaken(joint));
    }

    IEnumerator Weaken(Joint2D broken)
    {
        yield return Wait.RealSeconds(BreakDelay);
        if (!AllJointsAreBreaked)
        {
            foreach (var joint in myJoints)
                if (Alive(joint) && joint != broken)
                    joint.BreakForce *= 0.1f;
            yield break;
        }
        Run(Vanish());
        foreach (var part in partsToEnable)
            part.EnablePart();
        if (isObligatory)
            myCarController.OrNull()?.GameOver(destroyCar: false);
    }

    /// <summary>Models can't fade, so it shrinks.</summary>
    IEnumerator Vanish()
    {
        yield return Wait.RealSeconds(StayTime);
        EnableCollider(false);
        var size = Transform.LocalScale;
        for (float factor = 0; factor < 1; factor += Clock.Delta)
        {
            Transform.LocalScale = size * (1 - factor);
            yield return null;
        }
        Object.SetActive(false);
    }
}
