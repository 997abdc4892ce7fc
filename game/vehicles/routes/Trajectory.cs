using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>The next stretch of the level's route as a line over the road, from the vehicle on.</summary>
public sealed class Trajectory : Component
{
    /// <summary>How fast colours change, a second.</summary>
    const float ColourRate = 15;

    public LineRenderer? lineRenderer;
    public Colour matNormalColor = Colour.White;

    /// <summary>About so many metres between two points of the line; and how many points are shown.</summary>
    public float lineSegmentSize = 0.3f;
    public int maxVisibleSegments = 20;

    /// <summary>The vehicle is looked for so many points ahead of where it was, and behind.</summary>
    public int pathCheckNodeAhead = 12, pathCheckNodeBehind = 5;

    /// <summary>A line that looks different. It has no points.</summary>
    public LineRenderer? altLineRenderer;
    public Colour altMatNormalColor = Colour.White;

    Vector3[] nodes = [];
    int nearestNodeIndex;
    Colour currentColor, altCurrentColor;

    protected override void OnFirstFrame()
    {
        if (RacePath.Ins is { } route)
            Initialize(route.wayPoints);
    }

    /// <summary>Lays the line along these points, a metre over them.</summary>
    public void Initialize(List<Vector3> points)
    {
        currentColor = matNormalColor;
        nearestNodeIndex = 0;
        nodes = LineSmoother.SmoothLine([.. points.Select(static p => p + Vector3.UnitY)], lineSegmentSize);
        if (Alive(lineRenderer))
            lineRenderer.PointCount = nodes.Length;
    }

    protected override void OnFrame()
    {
        if (Alive(lineRenderer))
            lineRenderer.Enabled = !GameRun.Now.IsOver && !TriggerCamera.AllWait   // the result, and what a hit does, are seen with nothing before them
                && CameraMove.IsShown;   // from ahead it would run across the picture
        if (NewCarCounterManager.Instance?.CarScript is not { } vehicle || nodes.Length == 0)
            return;
        int nearest = FindNearest(vehicle.Transform.Position);
        if (nearest != nearestNodeIndex)
        {
            nearestNodeIndex = nearest;
            Draw();
        }
        Paint(lineRenderer, ref currentColor, matNormalColor);
        Paint(altLineRenderer, ref altCurrentColor, altMatNormalColor);
    }

    int FindNearest(Vector3 place)
    {
        int best = 0, end = Math.Clamp(nearestNodeIndex + pathCheckNodeAhead, 0, nodes.Length);
        float least = Vector3.DistanceSquared(nodes[0], place);
        for (int i = Math.Max(1, Math.Min(nearestNodeIndex - pathCheckNodeBehind, nodes.Length)); i < end; i++)
        {
            float distance = Vector3.DistanceSquared(nodes[i], place);
            if (distance < least)
                (best, least) = (i, distance);
        }
        return best;
    }

    void Draw()
    {
        if (Alive(lineRenderer))
        {
            lineRenderer.PointCount = Math.Min(nodes.Length - nearestNodeIndex, maxVisibleSegments);
            lineRenderer.SetPoints(nodes.AsSpan(nearestNodeIndex));
        }
        if (Alive(altLineRenderer))
            altLineRenderer.PointCount = 0;
    }

    static void Paint(LineRenderer? line, ref Colour current, Colour wanted)
    {
        current = Colour.Mix(current, wanted, ColourRate * Clock.Delta);
        if (Alive(line))
            line.Material.colour = current;
    }
}
