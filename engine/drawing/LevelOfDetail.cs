using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>
/// Shows a thing in the form that suits how large it is in the picture. Far models get simple twins by themselves; this is for forms that
/// an author makes, and for what is not to be seen at all from afar.
/// </summary>
public sealed class LevelOfDetail : Component
{
    /// <summary>One form: shown down to that height in the picture, where 1 fills it.</summary>
    public sealed class Level
    {
        public float height;
        public List<Renderer> renderers = [];
    }

    /// <summary>The finest first. Smaller than the last one's height, nothing is shown.</summary>
    public List<Level> levels = [];

    /// <summary>The middle of what is measured, and its size in metres, as if its object weren't scaled.</summary>
    public Vector3 centre;
    public float size = 1;

    int shown = -1;

    /// <summary>How long all groups stay fine as they get smaller: above 1 for longer.</summary>
    public static float Bias { get; set; } = 1;

    protected internal override void OnLateFrame()
    {
        if (Camera.Shown is not { } camera)
            return;
        float height = HeightIn(camera);
        int level = 0;
        while (level < levels.Count && height < levels[level].height)
            level++;
        if (level != shown)
            Show(level);
    }

    /// <summary>The part of the picture's height that it takes up.</summary>
    public float HeightIn(Camera camera)
    {
        var scale = Vector3.Abs(Transform.Scale);
        float distance = Vector3.Distance(Transform.ToWorld(centre), camera.Transform.Position) / MathF.Max(Bias, 0.01f);
        return HeightIn(camera, distance, size * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    /// <summary>The part of the picture's height that a thing of so many metres takes up, so far away.</summary>
    public static float HeightIn(Camera camera, float distance, float size) =>
        size / 2 / (camera.isFlat ? camera.flatSize : MathF.Tan(camera.fieldOfView * (MathF.PI / 360)) * MathF.Max(distance, 0.001f));

    void Show(int level)
    {
        shown = level;
        for (int i = 0; i < levels.Count; i++)
            foreach (var renderer in levels[i].renderers)
                if (Alive(renderer) && i != level)
                    renderer.Enabled = false;
        if (level >= levels.Count)
            return;
        foreach (var renderer in levels[level].renderers)   // last: a renderer may belong to several
            if (Alive(renderer))
                renderer.Enabled = true;
    }
}
