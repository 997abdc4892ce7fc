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
}
