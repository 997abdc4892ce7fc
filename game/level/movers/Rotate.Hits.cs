using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What a hit does to a thing that turns.</summary>
public sealed partial class Rotate : IContactEntered
{
    /// <summary>What a hit one loses of its factor in a second.</summary>
    const float SlowDown = 0.5f;

    /// <summary>The first hit by the player stops it: at once, or after so many seconds; or it turns ever slower.</summary>
    public bool disableOnCollision, slowDownOnCollision;
    public float disableDelay = -1;

    /// <summary>
    /// The first hit also knocks it loose. It may take along the vehicle's speed, times a factor, and its spin, plus so many radians a second.
    /// </summary>
    public bool disableRigidKinematicOnCollision, unparentOnCollision;
    public float vehicleVelocityFactorOnCollision, vehicleAngularVelocityValueOnCollision;

    /// <summary>Other things that count as hit at the same time.</summary>
    public List<Rotate> disableWithCollision = [];

    /// <summary>What the first touch by anything pays: from the first number to just below the second. Nothing if one of them is 0.</summary>
    public int[] pointsToAdd = [0, 0];

    /// <summary>Keeps the vehicle that hits it turning, see <see cref="IVehicle.SetInputConstantForceState"/>.</summary>
    public float addConstantForceZAxisOnCollision;

    Body? rigid;
    bool isCollision, canAddConstantForce, pointsAdded, isBeingHit;

    bool Pays => pointsToAdd is [> 0, > 0];

    void SetUpHits()
    {
        canAddConstantForce = MathF.Abs(addConstantForceZAxisOnCollision) >= 0.0001f;
        rigid = disableRigidKinematicOnCollision ? Get<Body>() : null;
        if (!Pays)
            return;
        Object.Tag = PointsAddScript.hitPointAdded;   // the vehicle then pays nothing of its own
        foreach (var collider in Object.AllInChildren<Collider>(inactiveToo: true))
            collider.Object.Tag = PointsAddScript.hitPointAdded;
    }

    public void OnContactEntered(Contact contact)
    {
        if (stopInGameplay && GameManager.inGameplay)
            return;
        var point = contact.Points.Length > 0 ? contact.Points[0].Point : Transform.Position;
        AddPoints(point);
        if (!disableOnCollision && !canAddConstantForce || !IsPlayer(contact.OtherCollider))
            return;
        if (disableOnCollision)
            DoCollision(point);
        else
            TryAddConstantForce();
    }

    static bool IsPlayer(Collider other) => Player.VehicleOf(other) is not null || Player.RiderOf(other) is not null || Player.IsLimb(other);

    /// <summary>Pays for the hit. Only the first one counts.</summary>
    public void AddPoints(Vector3 position)
    {
        if (pointsAdded || !Pays)
            return;
        pointsAdded = true;
        PointsManager.Instance?.ShowHitNotification(position, Dice.Whole(pointsToAdd[0], pointsToAdd[1]));
    }

    public void DoCollision() => DoCollision(Transform.Position);

    public void DoCollision(Vector3 position)
    {
        if (isBeingHit)
            return;   // two may list each other
        isBeingHit = isCollision = true;
        TryAddConstantForce();
        CancelLater(nameof(DisableScript));
        disableOnCollision = false;
        if (disableDelay > 0.001f)
            Later(DisableScript, disableDelay);
        else
            DisableScript();
        if (Alive(rigid))
            KnockLoose(rigid);
        if (unparentOnCollision)
            Object.SetParent(null);
        foreach (var other in disableWithCollision)
            other.OrNull()?.DoCollision(position);
        isBeingHit = false;
    }

    void KnockLoose(Body body)
    {
        body.UseGravity = true;
        body.IsKinematic = false;
        if (vehicleVelocityFactorOnCollision == 0)
            return;
        body.Velocity = (Played.Current?.Velocity ?? default) * (Dice.Real(0.875f, 1.125f) * vehicleVelocityFactorOnCollision);
        var spin = (Played.Current?.Body.OrNull()?.AngularVelocity ?? default) + new Vector3(vehicleAngularVelocityValueOnCollision);
        body.AngularVelocity = spin * new Vector3(Either(), Either(), Either());

        static float Either() => Dice.Real(0.875f, 1.125f) * (Dice.Chance(0.5f) ? 1 : -1);
    }

    public void TryAddConstantForce()
    {
        if (!canAddConstantForce)
            return;
        canAddConstantForce = false;
        Player.Vehicle?.SetInputConstantForceState(true, addConstantForceZAxisOnCollision);
    }

    public void DisableScript() => Enabled = false;
}
