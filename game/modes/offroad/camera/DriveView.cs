using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// From where the game is seen: from behind the vehicle, from further back where the player steers, and on some levels from the driver's seat.
/// Behind the goal the main rig takes its own shots.
/// </summary>
public sealed class DriveView : Component
{
    public OrbitCamera? behind, withWheel;

    /// <summary>Shows what a hit does to the driver, for as long as that lasts: see <see cref="Falls"/>.</summary>
    public OrbitCamera? atHit;

    /// <summary>Time scale by real seconds since a hit: the slower, the less of his road passes unseen. Not after one by traffic, over which his car leaps: it would hang in the air. An empty tank ends it, as the run's last moments are real ones.</summary>
    public Curve timeAtHit = Curve.Constant(1);

    /// <summary>Real seconds for which a hit is seen at least. Then who turns his wheel has it, and the road, as soon as his vehicle stands on its own.</summary>
    public float leastAtHit = 0.75f;

    /// <summary>What one reads and presses during a drive, which makes room for a hit and a win; and that the tank is empty, which stays if that was the hit.</summary>
    public CanvasGroup? hud, dry;

    /// <summary>Real seconds for which the goal and the vehicle that comes out of it are seen, until it stands there and its driver celebrates.</summary>
    public float celebratesAfter = 3;

    /// <summary>What is written over the world, which a win does without.</summary>
    public SceneObject? notes;

    /// <summary>Opacity that nobody sees; but with 0 what ignores its parents isn't drawn either.</summary>
    const float Unseen = 0.001f;

    OrbitCamera? current;
    CockpitView? cockpit;

    protected override void OnCreated()
    {
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Add(Begin);
            game.OnGameplayStop.Add(End);
        }
        SceneTarget.sceneWinEventStaticEvent += Win;
    }

    protected override void OnDestroyed()
    {
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Remove(Begin);
            game.OnGameplayStop.Remove(End);
        }
        SceneTarget.sceneWinEventStaticEvent -= Win;
    }

    void Begin()
    {
        ShowHud(true);
        cockpit = Find.First<CockpitView>();
        ShowSouvenirs(false);
        Show(Usual);
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || !Alive(atHit) || GameVehicleController.Instance?.Get<Battered>() is not { } vehicle || vehicle.Get<Falls>() is not { } falls)
            return;
        if (GameManager.win)
        {
            if (CameraMove.Instance is { } rig)
                falls.Face(rig.Cam.Transform.Position);   // from behind, too: there the goal bursts before him
            return;
        }
        bool isHit = falls.IsThrown && !(falls.Since > leastAtHit && WantsWheel)
            || atHit.IsLive && GameRun.Now.IsDecided;   // the result's view is next: the road would only flash up
        if (isHit)
        {
            falls.Film(atHit);
            Clock.Scale = GameVehicleController.currentFuelNormalize > 0 && !falls.By.Drives ? timeAtHit.At(falls.Since) : 1;
        }
        CameraMove.Instance?.Get<ClearSight>()?.HitBy = isHit ? falls.By.Object : null;
        if (isHit == atHit.IsLive)
            return;
        cockpit.OrNull()?.IsLeft = isHit;
        ShowSouvenirs(isHit);
        ShowHud(!isHit, vehicle.HasBanged);
        Watch(isHit ? vehicle.Object.InChildren<DriversFace>()?.Chest : null);
        Show(isHit ? atHit : Usual);
        current.OrNull()?.Cut();
    }

    /// <param name="driver">Nothing comes between him and the picture; null as one sees the road again.</param>
    static void Watch(Transform? driver)
    {
        TriggerCamera.AllWait = driver is not null;
        NewMobileVehicleInputProvider.Instance?.LooksAtDriver = driver is not null;
        if (CameraMove.Instance?.Get<ClearSight>() is { } sight)
        {
            sight.Seated = driver;
            sight.Cut();
        }
        if (driver is not null)
            return;
        Clock.Scale = 1;
        GameVehicleController.Instance?.Get<Falls>()?.Sit();
    }

    /// <summary>Seen from his seat they would lie across the windscreen.</summary>
    void ShowSouvenirs(bool fromOutside)
    {
        if (Alive(cockpit))
            GameVehicleController.Instance?.Get<Battered>()?.souvenirs.OrNull()?.SetActive(fromOutside);
    }

    void ShowHud(bool shown, bool tellsOfTank = false)
    {
        notes.OrNull()?.SetActive(shown);
        hud.OrNull()?.alpha = shown ? 1 : tellsOfTank ? Unseen : 0;
        dry.OrNull()?.alpha = shown || tellsOfTank ? 1 : 0;
    }

    static bool WantsWheel => NewMobileVehicleInputProvider.Instance is { TurnsHard: true } && GameVehicleController.Instance is { currentFuel: > 0, Vehicle.StandsOnWheels: true };

    static bool Steers => NewMobileVehicleInputProvider.currentSteering != NewMobileVehicleInputProvider.SteeringType.AutomaticSteering;

    OrbitCamera? Usual => cockpit.OrNull()?.seat.OrNull() ?? (Steers ? withWheel : behind);

    void Show(OrbitCamera? next)
    {
        current.OrNull()?.End();
        current = next;
        next.OrNull()?.Begin();
    }

    /// <summary>The vehicle is to be seen above the result.</summary>
    void End()
    {
        Watch(null);
        if (!Alive(behind) || GameManager.win)
            return;
        var scene = Scenes?.Show();
        CameraMove.Instance?.Portrayed = scene?.Bust;
        behind.Rest(scene);
        Show(behind);
    }

    void Win(SceneObject by)
    {
        Watch(null);
        ShowHud(false);
        GameVehicleController.Instance?.Get<Battered>()?.souvenirs.OrNull()?.SetActive(false);   // a bale on the bonnet would hide the winner
        current.OrNull()?.End();
        OrbitCamera.GiveBack();
        Run(Celebrate());
    }

    IEnumerator Celebrate()
    {
        yield return Wait.RealSeconds(celebratesAfter);
        if (!Alive(behind) || Scenes?.Show() is not { } scene)
            yield break;
        behind.Rest(scene);
        Show(behind);
        CameraMove.Instance?.Get<ClearSight>()?.Cut();
    }

    static RoadsideScenes? Scenes => GameVehicleController.Instance?.Get<RoadsideScenes>();
}
