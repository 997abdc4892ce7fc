using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A trailer or wagon that the vehicle lets go a little after the jump.</summary>
public sealed class DetachTrailer : Component
{
    /// <summary>The vehicle's damage, which lets the trailer bump into the vehicle from then on.</summary>
    public CarDamageController? damageController;

    /// <summary>What already moves by itself below it leaves it too.</summary>
    public bool unparentNonKinematicRigidsOnDetach;

    List<Collider> colliders = [];
    Body? rigid;

    protected override void OnCreated()
    {
        JumpTrigger.OnJumpEvent += OnJump;
        rigid = Get<Body>();
        if (rigid is not null)
            rigid.Interpolation = Interpolation.None;
    }

    protected override void OnFirstFrame()
    {
        colliders = Object.AllInChildren<Collider>();
        GameManager.Instance?.OnGameplayStart.Add(Roll);
    }

    protected override void OnDestroyed()
    {
        JumpTrigger.OnJumpEvent -= OnJump;
        GameManager.Instance?.OnGameplayStart.Remove(Roll);
    }

    /// <summary>A kinematic one goes wherever its vehicle is put, and rolls from the start of the run on.</summary>
    void Roll() => rigid.OrNull()?.IsKinematic = false;

    void OnJump()
    {
        var stays = GameRules.Now.TrailerStays;
        Later(DetachDelay, Dice.Real(stays.X, stays.Y));
    }

    public void DetachDelay()
    {
        Object.SetParent(null);
        if (Alive(rigid))
            rigid.Interpolation = Interpolation.Interpolate;
        if (Get<Joint>() is { } joint)
            Destroy(joint);
        foreach (var collider in colliders)
            damageController.OrNull()?.EnableCollisionForPart(collider);
        if (!unparentNonKinematicRigidsOnDetach)
            return;
        foreach (var body in Object.AllInChildren<Body>())
            if (!body.IsKinematic && body != rigid)
                body.Object.SetParent(null);
    }
}
