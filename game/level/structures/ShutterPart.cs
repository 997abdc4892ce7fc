using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// A brick, board or panel of a structure. It stands until the player comes into it: while he is fast it vanishes and slows him, once he is
/// slow it falls. Broken parts may stay away in all later runs.
/// </summary>
public sealed class ShutterPart : Component, ITriggerEntered, IContactEntered
{
    /// <summary>What <see cref="GoneForGood"/> knows of a broken part.</summary>
    const int Broken = 1;

    /// <summary>A neighbour that holds this part, and the chance that it breaks along with it.</summary>
    public sealed class ConnectedShutterParts(ShutterPart? part, float probability)
    {
        public ConnectedShutterParts() : this(null, 0) { }

        public ShutterPart? shutterPart = part;
        public float probabilityFactor = probability;

        /// <summary>The part that names the other rests on it. Else it only breaks along with it.</summary>
        public bool holds = true;
    }

    /// <summary>Shows an effect where the player breaks it, in its own colour or in this one.</summary>
    public bool showTriggerEnterParticles, setParticleColor;
    public ParticleController.Type triggerEnterParticles = ParticleController.Type.sparkles;
    public Colour particleColor = Colour.Clear;

    /// <summary>Once broken, the part is gone in later runs too.</summary>
    public bool permanentDisable = true;

    /// <summary>The part stands on the ground.</summary>
    public bool isGrounded;

    public List<ConnectedShutterParts> connectedShutterParts = [];

    Collider? coll;
    Body? rigid;
    int lastSupportedTestFrameCount = -1;
    internal bool isSupported;

    protected override void OnCreated()
    {
        coll = Get<Collider>();
        if (permanentDisable && GoneForGood.Has(GoneForGood.KeyOf(Object)))
            Object.SetActive(false);
        else
            rigid = Get<Body>();
    }

    protected override void OnFirstFrame()
    {
        if (Alive(coll))
            coll.IsTrigger = true;
    }

    public string GetParentsNameString() => GoneForGood.PathOf(Object);

    /// <summary>The part has come loose, or is gone.</summary>
    public bool IsActivated() => !Object.ActiveInTree || rigid is { IsKinematic: false };

    public void OnTriggerEntered(Collider other) => Touch(other.Transform);
    public void OnContactEntered(Contact contact) => Touch(contact.Other.Transform);

    void Touch(Transform other)
    {
        if (rigid is { IsKinematic: true } || ShutterPartsConfig.Instance is { } structure && !structure.CurrentState())
            CollisionDetected(other);
    }

    public void CollisionDetected(Transform otherTrans)
    {
        var other = otherTrans.Object;
        bool counts = other.Layer == Player.VehicleLayer || other.Get<AffectOnKinematicRigids>() is not null;
        if (ShutterPartsConfig.Instance is { DEBUG: true } structure)
            structure.Tell($"______ CollisionDetected {(counts ? "A" : "B")}, otherTrans.name = {other.Name}");
        if (!counts)
            return;
        if (Alive(coll))
            coll.IsTrigger = false;
        ShutterPartsConfig.Instance?.ReportFirstCollisionWithPlayerIfNeed();
        ShowParticles();
        ActivateShutterPart(forceRigid: false, allowActivationConnectedParts: true);
    }

    void ShowParticles()
    {
        if (showTriggerEnterParticles)
            ParticleController.Instance?.ShowParticle(Transform.Position, triggerEnterParticles, setParticleColor ? particleColor : null);
    }

    /// <summary>Breaks the part off.</summary>
    /// <param name="forceRigid">It falls in any case.</param>
    /// <param name="allowActivationConnectedParts">May take its neighbours along.</param>
    public void ActivateShutterPart(bool forceRigid, bool allowActivationConnectedParts)
    {
        if (!Object.ActiveInTree || !Alive(rigid) || ShutterPartsConfig.Instance is not { } structure)
            return;
        if (!rigid.IsKinematic && (structure.CurrentState() || forceRigid))
            return;
        isSupported = false;
        if (forceRigid || structure.CurrentState())
        {
            rigid.IsKinematic = false;
            if (Alive(coll))
                coll.IsTrigger = false;
        }
        else
            Object.SetActive(false);
        if (permanentDisable)
            GoneForGood.Add(GoneForGood.KeyOf(Object), Broken);
        if (allowActivationConnectedParts)
            foreach (var edge in connectedShutterParts)
                if (Alive(edge.shutterPart) && Dice.Chance(edge.probabilityFactor))
                    edge.shutterPart.ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
        structure.NoteBreak(this);
        structure.UpdateCopletionBar();
    }

    /// <summary>
    /// Whether it stands on the ground, or on what does. Who asks in a circle gets the answer so far; nothing above it holds it.
    /// </summary>
    public bool IsSupported()
    {
        if (IsActivated())
            return false;
        if (lastSupportedTestFrameCount == Clock.Frame)
            return isSupported;
        lastSupportedTestFrameCount = Clock.Frame;
        isSupported |= isGrounded;
        float height = Transform.Position.Y;
        foreach (var edge in connectedShutterParts)
            if (edge.holds && Alive(edge.shutterPart) && edge.shutterPart.Transform.Position.Y <= height && edge.shutterPart.IsSupported())
                isSupported = true;
        return isSupported;
    }
}
