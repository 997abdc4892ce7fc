namespace Hurtle;

/// <summary>Lights that go on one after the other, with a pause before each round.</summary>
public sealed class LightsAnim : Component
{
    /// <summary>Seconds that each is on, and seconds before a round.</summary>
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
        for (int i = 0; ; i = (i + 1) % lights.Count)
        {
            if (i == 0)
                yield return Wait.Seconds(delay);
            lights[i].OrNull()?.SetActive(true);
            yield return Wait.Seconds(interval);
            lights[i].OrNull()?.SetActive(false);
        }
    }
}
