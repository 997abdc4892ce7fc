using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>
/// Lets the pictures of rivers and streets flow: up to three groups of renderers, each with a material of its own. The flow may follow the
/// vehicle's speed, and come to rest once a run has begun.
/// </summary>
public sealed class WaterUVAnim : Component
{
    public List<Renderer> renderers = [], renderers2 = [], renderers3 = [];

    /// <summary>The material that all renderers of a group share; if none is named, the first one's own.</summary>
    public Material? materialInstance, materialInstance2, materialInstance3;

    /// <summary>How far a group's picture is ahead of the flow.</summary>
    public Vector2 rendererOffset, rendererOffset2, rendererOffset3;

    /// <summary>Parts of the picture that pass in a second.</summary>
    public Vector2 speed;

    /// <summary>The flow swells and ebbs: by this curve over so many units, of which so many pass in a second.</summary>
    public bool useCurve;
    public float speedCurve = 1, speedCurveLength = 1;
    public Curve speedAnimCurve = new(new(0, 1), new(0.33f, 1.25f), new(0.66f, 0.75f), new(1, 1));

    /// <summary>The picture sways sideways too, by a curve of its own.</summary>
    public bool useCurveForX;
    public Curve xAnimCurve = new(new(0, 0), new(0.33f, 1), new(0.66f, -1), new(1, 0));

    /// <summary>
    /// The flow changes to this speed during a run, by such a share of the rest in a second. Once it stands still it has ended for good.
    /// </summary>
    public bool stopOnGameplay;
    public Vector2 stopSpeedTarget;
    public float speedDownFactor = 1;

    /// <summary>
    /// The flow gets faster by so much for each m/s of the vehicle, and is never slower than the least. It may also never slow down again.
    /// </summary>
    public bool useVehicleSpeed, dontSlowDown;
    public float vehicleSpeedMultiplier = 1, minSpeed = 1;

    Vector2 uvV2;
    float animCurveFactor;

    public float SpeedMultiplier
    {
        get
        {
            if (!useVehicleSpeed)
                return 1;
            float now = 1 + vehicleSpeedMultiplier * (Played.Current?.Velocity.Z ?? 0);
            if (dontSlowDown)
                minSpeed = MathF.Max(minSpeed, now);
            return MathF.Max(now, minSpeed);
        }
    }

    protected override void OnCreated()
    {
        uvV2 = renderers.Count > 0 ? renderers[0].Material.offset : Vector2.Zero;
        Share(renderers, ref materialInstance);
        Share(renderers2, ref materialInstance2);
        Share(renderers3, ref materialInstance3);
    }

    void Share(List<Renderer> group, ref Material? material)
    {
        foreach (var renderer in group)
            if (material is null)
                material = renderer.Material;
            else
                renderer.Material = material;
        if (group.Count > 0)
            material!.offset = uvV2;
    }

    protected override void OnFrame()
    {
        if (useCurve)
            FlowByCurve();
        else
            uvV2 += speed * (Clock.Delta * SpeedMultiplier);
        uvV2 = new(uvV2.X % 1, uvV2.Y % 1);
        Move(renderers, materialInstance, rendererOffset);
        Move(renderers2, materialInstance2, rendererOffset2);
        Move(renderers3, materialInstance3, rendererOffset3);
        if (stopOnGameplay && GameManager.inGameplay)
            SlowDown(Math.Clamp(Clock.Delta * speedDownFactor, 0, 1));
    }

    void FlowByCurve()
    {
        animCurveFactor = speedCurveLength > 0 ? (animCurveFactor + Clock.Delta * speedCurve * SpeedMultiplier) % speedCurveLength : 0;
        float strength = speedAnimCurve.At(animCurveFactor);
        uvV2 += speed * (Clock.Delta * strength);
        if (useCurveForX)
            uvV2.X = xAnimCurve.At(animCurveFactor) * strength;
    }

    void Move(List<Renderer> group, Material? material, Vector2 ahead)
    {
        if (group.Count > 0 && material is not null)
            material.offset = uvV2 + ahead;
    }

    void SlowDown(float share)
    {
        if (useCurve)
            speedCurve = Ease.Mix(speedCurve, stopSpeedTarget.X, share);
        else
            speed = Vector2.Lerp(speed, stopSpeedTarget, share);
        if (useCurve ? MathF.Abs(speedCurve) < Still : MathF.Abs(speed.X) < Still && MathF.Abs(speed.Y) < Still)
            Enabled = false;
    }

    /// <summary>Nobody sees a picture move by so little.</summary>
    const float Still = 1e-6f;
}
