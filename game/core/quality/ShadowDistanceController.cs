using Hurtle.Vehicles;
using Tumble.Drawing;

namespace Hurtle;

/// <summary>Lets a level cast its shadows near the vehicle in the menu, where it is seen from close by, and farther during a run. One a level.</summary>
public sealed class ShadowDistanceController : Component
{
    /// <summary>Megabytes of memory from which a machine can afford the far shadows.</summary>
    const int EnoughMemory = 6657;

    /// <summary>Metres up to which things cast shadows in the menu, and during a run.</summary>
    public float minShadowDistance = 80, maxShadowDistance = 250;

    /// <summary>Shadows reach far on every machine during a run, and are near again from its end on.</summary>
    public bool variant2DynamicShadows;

    /// <summary>Replaces all others, such as the one that "Main" has for all levels.</summary>
    public bool overrideMain;

    bool isActive;

    static bool CanAffordFar => QualityManager.HqEnabledStatic && Device.Current.Memory >= EnoughMemory;

    protected override void OnCreated()
    {
        if (!overrideMain)
            return;
        foreach (var other in Find.All<ShadowDistanceController>())
            if (!other.overrideMain)
                Destroy(other.Object);
    }

    protected override void OnFirstFrame()
    {
        if (!isActive)
            Quality.ShadowDistance = minShadowDistance;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += HandleRunEnd;
        GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
    }

    protected override void OnDestroyed()
    {
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= HandleRunEnd;
        GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);
    }

    void HandleGameplayStart()
    {
        if (variant2DynamicShadows)
            Quality.ShadowDistance = maxShadowDistance;
        else
            Enable();
    }

    void HandleRunEnd()
    {
        if (variant2DynamicShadows)
            Quality.ShadowDistance = minShadowDistance;
    }

    /// <summary>From now on they go far, if the machine can afford it.</summary>
    public void Enable()
    {
        if (variant2DynamicShadows || isActive)
            return;
        isActive = true;
        Quality.ShadowDistance = CanAffordFar ? maxShadowDistance : minShadowDistance;
    }
}

/// <summary>Lets the shadows of a level go far from its first moment on.</summary>
public sealed class ShadowDistanceActivator : Component
{
    protected override void OnFirstFrame() => Find.First<ShadowDistanceController>()?.Enable();
}
