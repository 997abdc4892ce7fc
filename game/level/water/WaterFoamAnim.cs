using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Lets a picture on the water breathe: it grows, shrinks and drifts by curves, over and over.</summary>
public sealed class WaterFoamAnim : Component
{
    /// <summary>Rounds a second of game time.</summary>
    public float speed = 1;

    public bool useTilingXAnim, useTilingYAnim, useOffsetXAnim, useOffsetYAnim;
    public Curve tilingXCurve = new(), tilingYCurve = new(), offsetXCurve = new(), offsetYCurve = new();

    Material? material;

    protected override void OnFirstFrame()
    {
        material = useTilingXAnim || useTilingYAnim || useOffsetXAnim || useOffsetYAnim ? Get<Renderer>()?.Material : null;
        Enabled = material is not null;
    }

    protected override void OnFrame()
    {
        float phase = (float)(Clock.GameTime * speed % 1);
        material!.tiling = new(useTilingXAnim ? tilingXCurve.At(phase) : material.tiling.X, useTilingYAnim ? tilingYCurve.At(phase) : material.tiling.Y);
        material.offset = new(useOffsetXAnim ? offsetXCurve.At(phase) : material.offset.X, useOffsetYAnim ? offsetYCurve.At(phase) : material.offset.Y);
    }
}
