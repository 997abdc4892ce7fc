using Hurtle.Levels;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// From where the game is seen: from behind the vehicle, from further back where the player steers, and on some levels from the driver's seat.
/// Behind the goal the main rig takes its own shots.
/// </summary>
public sealed class DriveView : Component
{
    public OrbitCamera? behind, withWheel;

    /// <summary>Shows from ahead what it does to the driver to break through something, and the seconds for which it does. Who steers from outside sees his road.</summary>
    public OrbitCamera? atHit;
    public float hitSeen = 1.8f;

    /// <summary>Real seconds for which the goal and the vehicle that comes out of it are seen, until it stands there and its driver celebrates.</summary>
    public float celebratesAfter = 3;

    /// <summary>What is written over the world, which a win does without.</summary>
    public SceneObject? notes;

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
        notes.OrNull()?.SetActive(true);
        cockpit = Find.First<CockpitView>();
        Show(Usual);
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || GameManager.win || !Alive(atHit) || GameVehicleController.Instance?.Get<Battered>() is not { } vehicle)
            return;
        bool isHit = Clock.Now - vehicle.LastBreak < hitSeen && (Alive(cockpit) || !Steers);
        if (isHit == atHit.IsLive)
            return;
        cockpit.OrNull()?.IsLeft = isHit;
        Show(isHit ? atHit : Usual);
        current.OrNull()?.Cut();
    }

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
        if (!Alive(behind) || GameManager.win)
            return;
        behind.Rest(Scenes?.Show());
        Show(behind);
    }

    void Win(SceneObject by)
    {
        notes.OrNull()?.SetActive(false);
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
    }

    static RoadsideScenes? Scenes => GameVehicleController.Instance?.Get<RoadsideScenes>();
}
