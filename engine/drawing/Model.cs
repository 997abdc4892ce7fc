using System.Numerics;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>A named part or place of a model, relative to its parent part (-1: none).</summary>
public sealed record ModelPart(string Name, int Parent, Vector3 Position, Quaternion Turn, Vector3 Scale, Mesh? Mesh);

/// <summary>What a model file holds: parts in tree order, parents first.</summary>
public sealed class Model(string name, IReadOnlyList<ModelPart> parts) : EngineAsset, ISharedData
{
    public override string Name { get; set; } = name;
    public IReadOnlyList<ModelPart> Parts => parts;

    /// <summary>Where the model's parts stand, relative to the model, by their numbers.</summary>
    public Matrix4x4[] GetPoses()
    {
        var poses = new Matrix4x4[parts.Count];
        for (int i = 0; i < poses.Length; i++)
        {
            var part = parts[i];
            poses[i] = Matrix4x4.CreateScale(part.Scale) * Matrix4x4.CreateFromQuaternion(part.Turn) * Matrix4x4.CreateTranslation(part.Position);
            if (part.Parent >= 0)
                poses[i] *= poses[part.Parent];
        }
        return poses;
    }

    /// <summary>The box that holds all parts as they stand in the file.</summary>
    public Bounds GetBounds()
    {
        var poses = GetPoses();
        var bounds = Bounds.Empty;
        for (int i = 0; i < poses.Length; i++)
            if (parts[i].Mesh is { Vertices.Length: > 0 } mesh)
                bounds = bounds.With(mesh.Bounds.Through(poses[i]));
        return bounds;
    }
}
