using Hurtle.Levels;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// From where the game is seen: from behind the vehicle, from further back where the player steers, and on some levels from the driver's seat.
/// Behind the goal the main rig takes its own shots.
/// </summary>
public sealed class DriveView : Component
{
    public OrbitCamera? behind, withWheel;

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
        behind.Rest();
        Show(behind);
    }

    void Win(SceneObject by)
    {
        current.OrNull()?.End();
        OrbitCamera.GiveBack();
    }
}
