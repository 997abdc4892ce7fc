using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Covers the picture while a new load of "Main" puts its world together, then lifts. In real time.</summary>
public sealed class Curtain : Component
{
    /// <summary>Seconds that it takes to lift.</summary>
    public float duration = 0.3f;

    /// <summary>What lies over keys until the curtain has gone: a second tap was meant for the screen before.</summary>
    public List<SceneObject> guards = [];

    static bool IsWorldReady => GameManager.Instance is { IsInited: true } && NewCarCounterManager.Instance is not { IsCarLoaded: false };

    protected override void OnFirstFrame() => Run(Lift());

    IEnumerator Lift()
    {
        while (!IsWorldReady)
            yield return null;
        yield return null;   // the camera goes to the vehicle
        yield return Motion.Fade(Get<CanvasGroup>()!, 0, duration);
        guards.SetActive(false);
        Object.SetActive(false);
    }
}
