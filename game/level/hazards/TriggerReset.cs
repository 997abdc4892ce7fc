using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Water, lava, the edge of the world: who falls in here has ended his run. Where a driver is aboard, only he counts.</summary>
public sealed partial class TriggerReset : Component, ITriggerEntered
{
    /// <summary>The level starts again at once, without a result; unless the run was won before.</summary>
    public bool hardReset;

    public bool playWaterSound;

    /// <summary>Vehicle parts and drivers throw up water, or lava.</summary>
    public bool particleWater, particleLava;

    /// <summary>The size of a driver's splash, beside that of a vehicle.</summary>
    const float OfDriver = 0.35f;

    Collider? ownCollider;
    float nextBurst;

    /// <summary>A run ended in such a zone.</summary>
    public static bool isReseted => GameRun.Now.IsLost;

    /// <summary>The height of the level's water; none where that is lava.</summary>
    public static float? SurfaceOfWater => Find.All<TriggerReset>().Find(sea => sea.particleWater)?.Get<WaterBody>()?.GetYBound();

    protected override void OnCreated() => ownCollider = Get<Collider>();

    /// <summary>Whether a place is inside this zone.</summary>
    public bool Holds(Vector3 place) => Alive(ownCollider) && Vector3.Distance(ownCollider.ClosestPoint(place), place) < 0.01f;

    public void OnTriggerEntered(Collider other)
    {
        if (FinishTrigger.IsDone)
            return;
        if (Player.IsOnVehicleLayer(other))
        {
            Splash(other.Transform.Position);
            if (GameManager.win)
            {
                LeaveCamera();
                return;
            }
        }
        if (isReseted || !EndsRun(other))
            return;
        Splash(other.Transform.Position, OfDriver);   // who falls in without a vehicle throws it up too, but isn't hidden by it
        DoReset();
    }

    static bool EndsRun(Collider other)
    {
        if (GameRules.Now.HasLightRider)
            return Played.Of(other) is not null;
        return Player.RiderOf(other) is not null || other.Object.InParents<RagdollSoundController>() is not null
            || Played.Of(other) is { HasDriver: false };
    }

    public void DoReset()
    {
        GameRun.Now.IsLost = true;
        if (playWaterSound)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.waterSplash);
        if (hardReset && !GameManager.win)
            GameManager.Instance?.ResetGameplay();
        else
            Played.Current?.End(RunEnding.Lost);
    }

    void Splash(Vector3 from, float size = 1)
    {
        if (!particleWater && !particleLava || Clock.Now <= nextBurst || !Alive(ownCollider) || CameraMove.Instance is { Moment: PairCut })
            return;   // two who cheer on the water would be hidden by what else falls in
        var bounds = ownCollider.WorldBounds;
        var place = Vector3.Clamp(from, bounds.Min, bounds.Max);
        if (particleWater)
        {
            nextBurst = Clock.Now + GameRules.Now.SplashPause;
            if (!Copy(ParticlesManager.Instance?.hitWaterParticle, place, size))
                ThrowUpWater(place);
        }
        else
        {
            nextBurst = Clock.Now + 0.5f;
            Copy(ParticlesManager.Instance?.hitLavaParticle, place);
        }
    }

    static void ThrowUpWater(Vector3 place)
    {
        if (ParticleController.Instance is not { } effects)
            return;
        for (int i = 0; i < 3; i++)
            effects.PlayParticles(i == 0 ? place : place + 2 * Dice.InSphere(), ParticleController.Type.splashWater, Dice.Real(1, 3));
    }

    static bool Copy(SceneObject? effect, Vector3 to, float size = 1)
    {
        if (!Alive(effect))
            return false;
        var copy = effect.Clone();
        copy.Transform.Place(to, Quaternion.Identity);
        copy.Transform.LocalScale *= size;
        copy.SetActive(true);
        return true;
    }

    /// <summary>A run that was won already stays won; in some builds the camera doesn't dive after the vehicle.</summary>
    void LeaveCamera()
    {
        if (!(particleWater ? GameRules.Now.CameraStaysAboveWater : GameRules.Now.CameraStaysAboveGround) || CameraMove.Instance is not { } camera)
            return;
        camera.SetState(CameraMove.State.finish);
        camera.updatePos = camera.updateRot = false;
    }
}
