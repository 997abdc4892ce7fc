using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// What a shredder does: it draws the vehicle, and whatever else comes loose near it, into its mouth, and squashes it on the way. Each thing hangs
/// on an anchor that makes the way.
/// </summary>
public sealed partial class FinishTarget
{
    sealed class Anchor
    {
        public required Transform transform;
        public bool isOnWay;
    }

    /// <summary>Metres from the end, and how much higher than in the end, at which a thing has arrived.</summary>
    const float Near = 0.75f, NearlyFlat = 0.075f;

    /// <summary>The goal is a shredder: it doesn't burst, but swallows.</summary>
    public bool itsShredder;

    /// <summary>The shredder hums from its first bite on.</summary>
    public bool playShredderLoopClip;

    /// <summary>Where it all goes: beside the shredder in the tree, below the same parent.</summary>
    public Transform? shredderEndPosition;

    /// <summary>How many things it takes: the vehicle, and others.</summary>
    public int shredderObjectCount = 21;

    /// <summary>What their size is multiplied by in the end.</summary>
    public Vector3 shredderEndScale = new(1, 0.15f, 1);

    /// <summary>The share of their way along each axis, and of their squashing, that they make in a second.</summary>
    public Vector3 shredderPosSpeed = new(0.4f, 0.4f, 2);
    public float shredderScaleSpeed = 0.4f;

    Anchor[] anchors = [];
    int currentShreddingCount = 1;   // the first anchor waits for the vehicle
    bool isShreddingEnabled;

    void MakeAnchors()
    {
        if (!Alive(shredderEndPosition) || shredderObjectCount < 1)
        {
            EngineLog.Error("A shredder needs a shredderEndPosition, and at least one thing to take; this one does nothing", this);
            return;
        }
        anchors = new Anchor[shredderObjectCount];
        for (int i = 0; i < anchors.Length; i++)
        {
            var anchor = new SceneObject($"Shredded{i}");
            anchor.SetParent(Object.Parent, keepWorld: false);
            anchors[i] = new Anchor { transform = anchor.Transform };
        }
    }

    void HandleShredderTouch(Collider other)
    {
        if (anchors.Length == 0)
            return;
        if (isShreddingEnabled)
            ShreddIt(other);
        else if (Player.VehicleOf(other) is { Body: { } body } vehicle)
            ShreddIt(body, vehicle);
        else if (other.Object.InParents<RagdollSimpleController>() is { canTriggerWin: true, mainRigid: { } main } rider)
            ShreddIt(main, rider);   // a driver gets through
    }

    public void OnTriggerStayed(Collider other)
    {
        if (isShreddingEnabled)
            ShreddIt(other);
    }

    /// <summary>Swallows the vehicle, and ends the run.</summary>
    public void ShreddIt(Body body, IVehicle vehicle)
    {
        if (IsDone)
            return;
        ShreddIt(body);
        vehicle.PrepareForShredd(shredderEndPosition!.Position, shredderEndPosition.Rotation);
        vehicle.End(RunEnding.Arrived);
    }

    /// <summary>Swallows a light rider, and ends the run.</summary>
    public void ShreddIt(Body body, RagdollSimpleController rider)
    {
        if (IsDone)
            return;
        ShreddIt(body);
        rider.PrepareForShredd(shredderEndPosition!.Position, shredderEndPosition.Rotation, endGame: true);
    }

    /// <summary>Begins with that body. From then on it takes whatever comes.</summary>
    public void ShreddIt(Body body)
    {
        if (IsDone)
            return;
        AddPoints(body);
        MarkDone();
        (shredder.Value, isShreddingEnabled) = (this, true);
        LevelSounds.PlayOneOf(clipsOnTrigger, clipsPitchRandom);
        if (playShredderLoopClip)
            SfxManager.Instance?.PlaySoundLoop(SfxManager.ClipType.shredderLoop);
        Hang(body.Transform, anchors[0]);
        ShowToCamera(body.Object, anchors[0].transform.Rotation, shredderEndPosition);
    }

    /// <summary>Takes one more thing, as long as an anchor is left; but never the camera that looks on, nor the driver, who is to be cheered.</summary>
    public void ShreddIt(Collider collider)
    {
        if (!isShreddingEnabled || !collider.IsOn || currentShreddingCount >= anchors.Length || collider.Get<CameraMove>() is not null
            || Player.IsLimb(collider) || Player.RiderOf(collider) is not null)
            return;
        SfxManager.Instance?.PlaySoundIfCan(SfxManager.ClipType.shredderHit1);
        if (collider.Get<Body>() is { } body)
        {
            body.IsKinematic = true;
            body.UseGravity = false;
        }
        collider.Enabled = false;
        Hang(collider.Transform, anchors[currentShreddingCount++]);
    }

    /// <summary>What becomes of those who came in.</summary>
    internal static IEnumerator SpitShreds(Vector3 place, Quaternion turn)
    {
        for (int left = Dice.Whole(2, 5); left > 0; left--)
        {
            ParticleController.Instance?.PlayParticles(place, turn, ParticleController.Type.shredderParticles);
            yield return Wait.Seconds(Dice.Real(0.1f, 0.5f));
        }
    }

    static void Hang(Transform thing, Anchor anchor)
    {
        anchor.transform.Position = thing.Position;
        thing.Object.SetParent(anchor.transform.Object);
        thing.LocalPosition = Vector3.Zero;
        anchor.isOnWay = true;
    }

    protected override void OnFrame()
    {
        if (!isShreddingEnabled)
            return;
        foreach (var anchor in anchors)
            if (anchor.isOnWay)
                DrawIn(anchor);
    }

    void DrawIn(Anchor anchor)
    {
        var at = anchor.transform;
        var end = shredderEndPosition!.LocalPosition;
        at.LocalPosition += (end - at.LocalPosition) * Vector3.Clamp(shredderPosSpeed * Clock.Delta, Vector3.Zero, Vector3.One);
        at.LocalScale = Ease.Mix(at.LocalScale, shredderEndScale, shredderScaleSpeed * Clock.Delta);
        anchor.isOnWay = Vector3.Distance(at.LocalPosition, end) >= Near || at.LocalScale.Y - shredderEndScale.Y >= NearlyFlat;
    }
}
