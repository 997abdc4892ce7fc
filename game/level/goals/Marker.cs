using Tumble.UI;

namespace Hurtle.Levels;

/// <summary>A line across the level that grows out of its middle when it is shown.</summary>
public sealed class Marker : Component
{
    /// <summary>How wide a line on the ground becomes.</summary>
    const float GroundWidth = 1000;

    public WorldText? txt;

    /// <summary>How fast it grows: shares of its width a real second on the ramp, and a tenth of that on the ground.</summary>
    public float speed = 2;

    Vector3 fullScale;

    protected override void OnCreated()
    {
        fullScale = Transform.LocalScale;
        Object.SetActive(false);
    }

    /// <summary>For content, which can name a place but no numbers of it.</summary>
    public void Show(SceneObject landingPlace, bool ramp) => Show(landingPlace.Transform.Position, ramp);

    /// <param name="ramp">As wide as it was made; else right across the level.</param>
    public void Show(Vector3 landingPos, bool ramp)
    {
        var scale = fullScale;   // it may be growing already
        if (!ramp)
            scale.X = GroundWidth;
        Transform.Position = landingPos with { X = 0 };
        Object.SetActive(true);
        Stop(nameof(Grow));
        Run(Grow(scale, ramp ? speed : speed * 0.1f));
    }

    IEnumerator Grow(Vector3 scale, float rate)
    {
        for (float factor = 0; factor < 1;)
        {
            factor += Clock.UnscaledDelta * rate;
            Transform.LocalScale = scale with { X = scale.X * Math.Clamp(factor, 0, 1) };
            yield return null;
        }
    }
}
