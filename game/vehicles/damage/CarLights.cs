namespace Hurtle.Vehicles;

/// <summary>The beams of a vehicle's lamps: there during a run on dark levels, if the player's machine can afford them.</summary>
public sealed class CarLights : Component
{
    /// <summary>Whatever the machine can afford: without it one wouldn't see what the picture is about.</summary>
    public bool always;

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
        Object.SetActive(false);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);

    void HandleGameplayStart()
    {
        if (LevelSelectController.Instance is { IsCarLightsEnabled: true } && (always || QualityManager.Instance is { HqEnabled: true }))
            Object.SetActive(true);
        else
            Object.SetParent(null);
    }
}
