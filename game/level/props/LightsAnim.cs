using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Levels;

/// <summary>Lights that go on one after another, with a pause before each pass.</summary>
public sealed class LightsAnim : Component
{
    /// <summary>How long each light is on, and how long the pause is, in seconds.</summary>
    public float interval = 0.2f, delay = 0.3f;

    public List<SceneObject> lights = [];

    protected override void OnFirstFrame()
    {
        lights.SetActive(false);
        if (lights.Count > 0)
            Run(Chase());
    }

    IEnumerator Chase()
    {
        while (true)
        {
            yield return Wait.Seconds(delay);
            foreach (var light in lights)
            {
                light.SetActive(true);
                yield return Wait.Seconds(interval);
                light.SetActive(false);
            }
        }
    }
}

/// <summary>Shows its objects, and lets its trail grow, only while the player presses anything.</summary>
public sealed class SwitchOnInput : Component
{
    public List<SceneObject> turnon = [];
    public Trail? trail;

    protected override void OnFrame()
    {
        turnon.SetActive(Controls.AnyHeld);
        if (Alive(trail))
            trail.IsEmitting = Controls.AnyHeld;
    }
}

/// <summary>Pops up a moment after the level came, and is gone once the run is won.</summary>
public sealed class EnemyIndicator : Component
{
    public AnimatedObject? scale, moving;

    const float PopsUpAfter = 1.5f;

    protected override void OnCreated() => Later(() => scale.OrNull()?.Enable(), PopsUpAfter);

    protected override void OnFrame()
    {
        if (GameManager.win)
            Object.SetActive(false);
    }
}
