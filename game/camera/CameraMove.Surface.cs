using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The camera stays above water and lava, whoever sinks there.</summary>
public sealed partial class CameraMove
{
    /// <summary>Metres over them.</summary>
    const float OverSurface = 0.15f;

    readonly List<Bounds> seas = [];

    void FindSeas()
    {
        seas.Clear();
        foreach (var zone in Find.All<TriggerReset>())
            if (zone.Get<Collider>() is { } sea)
                seas.Add(sea.WorldBounds);
    }

    static bool IsSunk(Vector3 place) => Find.All<TriggerReset>().Exists(sea => sea.Holds(place));

    internal Vector3 AboveSurface(Vector3 at) => at.WithY(MathF.Max(at.Y, SurfaceAt(at) + OverSurface));

    /// <summary>That of the nearest one along the ground: at a dam the lake lies higher than the river.</summary>
    float SurfaceAt(Vector3 place)
    {
        var (height, least) = (float.MinValue, float.PositiveInfinity);
        foreach (var sea in seas)
        {
            float away = (place - Vector3.Clamp(place, sea.Min, sea.Max)).WithY(0).LengthSquared();
            if (away < least)
                (height, least) = (sea.Max.Y, away);
        }
        return height;
    }
}
