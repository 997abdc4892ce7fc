namespace Hurtle.Vehicles;

/// <summary>The beams of a vehicle's lamps: there during a run on dark levels, if the player's machine can afford them.</summary>
public sealed class CarLights : Component
{
    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
        Object.SetActive(false);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);

    void HandleGameplayStart()
    {
        if (LevelSelectController.Instance is { IsCarLightsEnabled: true } && QualityManager.Instance is { HqEnabled: true })
            Object.SetActive(true);
        else
            Object.SetParent(null);
    }
}
