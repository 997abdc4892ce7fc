using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>On a figure of limbs: while the screen is held, all of it becomes one stiff star, heavier and wider; at the release it tumbles on.</summary>
public sealed class RagdollRotationHandler : Component
{
    /// <summary>Kilograms of the pelvis, stiff and limp.</summary>
    const float StiffMass = 50, LimpMass = 15;

    /// <summary>The share of the way to the star that a limb makes in a second.</summary>
    const float PoseRate = 20;

    /// <summary>m/s below which a star that stands on its edge lies down on its back, the radians a second in which it turns so gently that nothing breaks, and how far its face looks up once it lies, 1 being fully.</summary>
    const float Slow = 1.4f, Turn = 1.6f, Flat = 0.95f;

    public Body? pelvis;
    public List<RagdollPart> ragdollParts = [];

    /// <summary>The second takes the place of the limbs' own colliders in the star; the first is never there.</summary>
    public SceneObject? rollupCollider, starCollider;

    bool isStiff;

    protected override void OnCreated()
    {
        rollupCollider.OrNull()?.SetActive(false);
        starCollider.OrNull()?.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!Alive(pelvis))
            return;
        bool isHeld = GameManager.inGameplay && Controls.PointerHeld && !pelvis.IsKinematic;
        if (isHeld != isStiff)
            Stiffen(isHeld, pelvis);
        if (isStiff)
            foreach (var part in ragdollParts)
                part.TakePose(Clock.FixedStep * PoseRate);
    }

    /// <summary>Who holds on though he has lost would see him stand on one hand.</summary>
    protected override void OnStep()
    {
        if (!isStiff || !GameRun.Now.IsDecided || GameManager.win || !Alive(pelvis) || pelvis.Velocity.LengthSquared() > Slow * Slow)
            return;
        var face = pelvis.Transform.Forward;
        if (MathF.Abs(face.Y) < Flat)
            pelvis.AngularVelocity = Turn * Vectors.Unit(Vector3.Cross(face, Vector3.UnitY));
    }

    void Stiffen(bool stiff, Body body)
    {
        isStiff = stiff;
        foreach (var part in ragdollParts)
            if (part.rigid != body)
                part.Hold(stiff, body);
        body.Mass = stiff ? StiffMass : LimpMass;
        if (body.Get<BoxCollider>() is { } box)
            box.Enabled = !stiff;
        starCollider.OrNull()?.SetActive(stiff);
    }
}

/// <summary>A limb, and where it is in the star.</summary>
public sealed class RagdollPart
{
    public Transform? tran;
    public Body? rigid;
    public TransContainer transStar = new();

    internal void TakePose(float share)
    {
        if (!EngineObject.Alive(tran))
            return;
        if (transStar.localPosition != default)
            tran.LocalPosition = Ease.Mix(tran.LocalPosition, transStar.localPosition, share);
        tran.LocalRotation = Ease.Mix(tran.LocalRotation, Angles.ToTurn(transStar.localRotation), share);
    }

    /// <summary>Held, it hangs on the pelvis as if it were a part of it.</summary>
    internal void Hold(bool stiff, Body pelvis)
    {
        if (!EngineObject.Alive(rigid))
            return;
        rigid.IsKinematic = stiff;
        if (rigid.Get<Collider>() is { } collider)
            collider.Enabled = !stiff;
        if (rigid.Get<CharacterJoint>() is { } joint)
            joint.Enabled = joint.Projection = !stiff;   // it would hold the pelvis back
        if (!stiff)
            (rigid.Velocity, rigid.AngularVelocity) = (pelvis.VelocityAt(rigid.WorldCentreOfMass), pelvis.AngularVelocity);
    }
}

/// <summary>A pose, seen from the parent.</summary>
public sealed class TransContainer
{
    /// <summary>Metres; at 0 the limb stays where it is.</summary>
    public Vector3 localPosition;

    /// <summary>How the limb is turned, in degrees.</summary>
    public Vector3 localRotation;
}
