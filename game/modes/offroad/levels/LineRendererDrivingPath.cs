using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Drawing;

namespace Hurtle.Modes.OffRoad;

/// <summary>The line that shows the next metres of the route. It moves on now and then, by whole samples.</summary>
public sealed class LineRendererDrivingPath : Component
{
    /// <summary>Frames between two looks, and metres between two points.</summary>
    const int Interval = 20;
    const float Apart = 1.5f;

    /// <summary>The line that shows the way. It keeps the number of points that it has.</summary>
    public LineRenderer? lineRenderer;
    public RacePath? path;

    readonly List<Vector3> pts = [];
    readonly List<float> pts2 = [];
    int counter;

    protected override void OnFrame()
    {
        if (Alive(lineRenderer))
            lineRenderer.Enabled = GameManager.inGameplay && !GameManager.win && !TriggerCamera.AllWait && GameVehicleController.currentFuelNormalize > 0
                && CameraMove.IsShown;   // from ahead it would run across the picture
        if (GameVehicleController.Instance is not { } vehicle || counter++ % Interval != 0 || !Alive(lineRenderer) || path.OrNull()?.spline is not { } spline)
            return;
        float progress = Settle(spline.FindProgress(vehicle.Transform.Position, 1) + spline.delta);
        pts.Clear();
        pts2.Clear();
        for (int i = 0; i <= lineRenderer.PointCount; i++)
        {
            float p = Math.Clamp(progress + spline.delta * i * Apart, 0, 1);
            pts2.Add(p);
            pts.Add(spline.GetPoint(p));
        }
        lineRenderer.SetPoints(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(pts));
    }

    /// <summary>The nearest of the points shown, so that the line doesn't swim.</summary>
    float Settle(float progress)
    {
        float best = progress, least = float.MaxValue;
        foreach (float p in pts2)
            if (MathF.Abs(p - progress) < least)
                (best, least) = (p, MathF.Abs(p - progress));
        return best;
    }
}
