using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// Holds the cargo of a vehicle: loose things that lie still until it jumps, or raises its nose too far, and then fly off with its speed.
/// Some come as one piece that bursts into single ones later.
/// </summary>
public sealed class EnableAllColliders : Component
{
    /// <summary>Kilograms of each single one, and what air takes of its speed and spin.</summary>
    const float PieceMass = 50, PieceDrag = 0.01f, PieceAngularDrag = 0.05f;

    static readonly List<Collider> colliders = [];

    /// <summary>The vehicle and its parts aren't hurt by the cargo.</summary>
    public bool ignoreHitWithCar;

    /// <summary>The cargo also leaves when the vehicle's nose points up: its pitch lies between these, in degrees from 0 to 360.</summary>
    public bool canCheckVehicleRotation = true;
    public Vector2 minMaxCheckVehicleRotation = new(270, 358);

    /// <summary>Each piece draws its own share of the vehicle's speed, and of its spin.</summary>
    public Vector2 addVelocityMinMaxRandom = new(0.8f, 1.2f), addRotateMinMaxRandom = new(0.9f, 1.1f);

    /// <summary>Bodies whose children become single bodies, so many seconds of game time after the jump; never for less than 0.</summary>
    public SceneObject[] parentWithCustomKinematicsAfterJump = [];
    public float invokeTimeToAddCustomKinematics = 1.5f;

    /// <summary>Those single bodies leap at the jump, by so many m/s² for one physics step.</summary>
    public float addForceOnJumpToCustomKinematics = 575;

    /// <summary>Called when the cargo leaves.</summary>
    public AuthoredEvent EnableRigidsEvent = new();

    (Body Body, Collider? Collider, float Velocity, float Spin)[] cargo = [];
    RearWheelDrive? vehicleScript;
    bool isRigidEnabled, checkVehicleRotation;

    /// <summary>Whether it is cargo of any vehicle.</summary>
    public static bool IsContainsCollider(Collider collider) => colliders.Contains(collider);
    public static bool IsContainsCollider(Collider[] any) => Array.Exists(any, colliders.Contains);

    public static void AddColliders(Collider?[] more)
    {
        foreach (var collider in more)
            if (Alive(collider))
                colliders.Add(collider);
    }

    public static void ClearColliders() => colliders.Clear();

    internal static void Reset() => ClearColliders();

    protected override void OnCreated()
    {
        vehicleScript = Object.InParents<RearWheelDrive>();
        cargo = [.. Object.AllInChildren<Body>().Select(body => (body, body.Get<Collider>(), Between(addVelocityMinMaxRandom), Between(addRotateMinMaxRandom)))];
        string tag = ignoreHitWithCar ? RearWheelDrive.ignoreHitCarTag : PointsAddScript.hitPointAdded;
        foreach (var (body, collider, _, _) in cargo)
        {
            body.Object.Tag = tag;
            body.IsKinematic = true;
            if (collider is null)
                continue;
            collider.Enabled = false;
            colliders.Add(collider);
        }
        if (ignoreHitWithCar)
            foreach (var holder in parentWithCustomKinematicsAfterJump)
                foreach (var piece in holder.Children)
                    piece.Tag = tag;
        if (vehicleScript is null)
            return;
        if (canCheckVehicleRotation)
            RearWheelDrive.AdditionalEvents.OnParametersSetEvent += WatchNose;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent += OnJump;
    }

    protected override void OnDestroyed()
    {
        foreach (var (_, collider, _, _) in cargo)
            if (collider is not null)   // destroyed by now, and still to be forgotten
                colliders.Remove(collider);
        RearWheelDrive.AdditionalEvents.OnParametersSetEvent -= WatchNose;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent -= OnJump;
    }

    static float Between(Vector2 range) => Dice.Real(range.X, range.Y);

    void WatchNose() => checkVehicleRotation = true;

    protected override void OnFrame()
    {
        if (!checkVehicleRotation || isRigidEnabled)
            return;
        float pitch = vehicleScript!.Transform.Euler.X;
        if (pitch >= minMaxCheckVehicleRotation.X && pitch <= minMaxCheckVehicleRotation.Y)
            EnableRigids();
    }

    void OnJump()
    {
        EnableRigids();
        if (addForceOnJumpToCustomKinematics > 0)
            foreach (var holder in parentWithCustomKinematicsAfterJump)
                holder.Get<Body>()?.AddForce(new Vector3(0, addForceOnJumpToCustomKinematics, 0), ForceMode.Acceleration);
        if (invokeTimeToAddCustomKinematics >= 0)
            Later(InvokedJump, invokeTimeToAddCustomKinematics);
    }

    public void EnableRigids()
    {
        if (isRigidEnabled || !Alive(vehicleScript))
            return;
        isRigidEnabled = true;
        var vehicle = vehicleScript.Get<Body>();
        foreach (var (body, collider, velocity, spin) in cargo)
        {
            if (!Alive(body))
                continue;
            LooseParts.LetGo(body, vehicle, Object);
            body.Velocity = (vehicle?.Velocity ?? default) * velocity;
            body.AngularVelocity = (vehicle?.AngularVelocity ?? default) * spin;
            if (Alive(collider))
                collider.Enabled = true;
        }
        Object.SetParent(vehicleScript.Object.Parent);
        EnableRigidsEvent.Invoke();
    }

    /// <summary>What came as one piece bursts.</summary>
    public void InvokedJump()
    {
        foreach (var holder in parentWithCustomKinematicsAfterJump)
        {
            if (!Alive(holder) || holder.Get<Body>() is not { } whole)
                continue;
            var velocity = whole.Velocity * new Vector3(1, 1.1f, 1);
            var spin = whole.AngularVelocity * new Vector3(Dice.Real(0.95f, 1.05f), Dice.Real(0.95f, 1.05f), Dice.Real(0.95f, 1.05f));
            Destroy(whole);
            foreach (var piece in holder.Children.ToArray())
            {
                piece.SetParent(null);
                var body = piece.Add<Body>();
                (body.Mass, body.Drag, body.AngularDrag) = (PieceMass, PieceDrag, PieceAngularDrag);
                (body.Velocity, body.AngularVelocity) = (velocity, spin);
            }
        }
    }
}
