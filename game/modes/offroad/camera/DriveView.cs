using Hurtle.Levels;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// From where the game is seen: from behind the vehicle, from further back where the player steers, and on some levels from the driver's seat.
/// Behind the goal the main rig takes its own shots.
/// </summary>
public sealed class DriveView : Component
{
    public OrbitCamera? behind, withWheel;

    /// <summary>Real seconds for which the goal and the vehicle that comes out of it are seen, until it stands there and its driver celebrates.</summary>
    public float celebratesAfter = 3;

    OrbitCamera? current;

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

    void Begin() => Show(Find.First<CockpitView>()?.seat.OrNull()
        ?? (NewMobileVehicleInputProvider.currentSteering == NewMobileVehicleInputProvider.SteeringType.AutomaticSteering ? behind : withWheel));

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
