using System.Numerics;
using Tumble.Maths;

namespace Tumble.Drawing;

/// <summary>A shape that can be blended in by weight: what it adds to each vertex's position and normal.</summary>
public sealed record MeshMorph(string Name, Vector3[] Positions, Vector3[] Normals)
{
    /// <summary>Writes the vertices of the mesh with its morphs blended in.</summary>
    public static void Blend(Mesh mesh, ReadOnlySpan<float> weights, Span<Vertex> into)
    {
        mesh.Vertices.CopyTo(into);
        for (int i = 0; i < into.Length; i++)
        {
            ref var vertex = ref into[i];
            var normal = vertex.NormalVector;
            for (int k = 0; k < weights.Length; k++)
            {
                if (weights[k] == 0)
                    continue;
                vertex.Position += mesh.Morphs[k].Positions[i] * weights[k];
                normal += mesh.Morphs[k].Normals[i] * weights[k];
            }
            vertex.SetNormal(Vectors.Unit(normal));
        }
    }
}
