using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Joins the parts below it as they lie: what touches holds each other, and the lowest stand on the ground.</summary>
public sealed class StructureBuilder : Component
{
    /// <summary>The chances that a part that breaks takes along the one beside it, the one on it, and the one below it.</summary>
    public float beside = 0.3f, above = 0.6f, below;

    /// <summary>Metres that may be between two that touch.</summary>
    public float joint = 0.15f;

    protected override void OnCreated()
    {
        if (Get<ShutterPartsConfig>() is not { } structure)
            return;
        var parts = Object.AllInChildren<ShutterPart>(inactiveToo: true);
        parts.RemoveAll(static p => p.Get<Collider>() is null);
        var boxes = parts.ConvertAll(static p => p.Get<Collider>()!.WorldBounds);
        float floor = boxes.Count == 0 ? 0 : boxes.Min(static b => b.Min.Y);
        for (int i = 0; i < parts.Count; i++)
        {
            parts[i].isGrounded |= boxes[i].Min.Y < floor + joint;
            for (int j = 0; j < i; j++)
                if (Touch(boxes[i], boxes[j]))
                {
                    Join(parts[i], parts[j], boxes[j].Centre.Y - boxes[i].Centre.Y);
                    Join(parts[j], parts[i], boxes[i].Centre.Y - boxes[j].Centre.Y);
                }
        }
        structure.sceneShutterParts.AddRange(parts);
    }

    void Join(ShutterPart part, ShutterPart neighbour, float rise) =>
        part.connectedShutterParts.Add(new(neighbour, rise > joint ? above : rise < -joint ? below : beside));

    /// <summary>Side by side or on top of each other, not only corner to corner.</summary>
    bool Touch(Bounds a, Bounds b)
    {
        var shared = Vector3.Min(a.Max, b.Max) - Vector3.Max(a.Min, b.Min);
        int apart = (shared.X < joint ? 1 : 0) + (shared.Y < joint ? 1 : 0) + (shared.Z < joint ? 1 : 0);
        return apart <= 1 && MathF.Min(shared.X, MathF.Min(shared.Y, shared.Z)) > -joint;
    }
}
