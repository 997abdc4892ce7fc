/*
 * Turns the default scene of a GLB stream into a flat list of parts, in which each part names its
 * parent by index and a top node has -1. Read starts Add on each top node, and Add calls itself
 * for the children. ReadMesh joins the primitives of a node's mesh into one vertex and index list,
 * with ReadLook giving the material's share of each vertex. The change of handedness is spread
 * over Mirrored, the quaternion in Add and the corner order in ReadMesh, so these three must
 * agree.
 */
using System.Numerics;
using System.Text.Json;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using Tumble.Maths;

namespace Tumble.Drawing.Import;

/// <summary>
/// Reads a GLB file into parts with meshes. The file is right-handed, the game's world left-handed: x changes its sign, and triangles
/// run the other way round. Colour, gloss, metal and glow of each material go into the vertices.
/// </summary>
static class GlbFile
{
    public static Model Read(string name, Stream file)
    {
        var glb = ModelRoot.ReadGLB(file, new ReadSettings { Validation = ValidationMode.TryFix });
        var parts = new List<ModelPart>();
        foreach (var node in glb.DefaultScene.VisualChildren)
            Add(node, -1, parts);
        return new Model(name, parts);
    }

    static void Add(Node node, int parent, List<ModelPart> parts)
    {
        var pose = node.LocalTransform.GetDecomposed();
        // With x mirrored, a turn about x keeps its sense and turns about y and z reverse: (0,
        // 0.7, 0, 0.7) becomes (0, -0.7, 0, 0.7).
        var turn = new Quaternion(pose.Rotation.X, -pose.Rotation.Y, -pose.Rotation.Z, pose.Rotation.W);
        parts.Add(new ModelPart(node.Name, parent, Mirrored(pose.Translation), turn, pose.Scale, node.Mesh is { } mesh ? ReadMesh(node.Name, mesh) : null));
        // Taken before the children are added, since they go into the same list; a parent thus
        // stands before its children.
        int own = parts.Count - 1;
        foreach (var child in node.VisualChildren)
            Add(child, own, parts);
    }

    static Drawing.Mesh ReadMesh(string name, SharpGLTF.Schema2.Mesh mesh)
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        var slots = new List<string>();
        // Without names in the extras, no morphs are read.
        string[] morphNames = mesh.Extras?["targetNames"] is { } names ? JsonSerializer.Deserialize<string[]>(names.ToJsonString())! : [];
        var morphs = morphNames.Select(_ => (Positions: new List<Vector3>(), Normals: new List<Vector3>())).ToArray();
        foreach (var piece in mesh.Primitives)
        {
            int first = vertices.Count;
            var positions = piece.GetVertexAccessor("POSITION").AsVector3Array();
            var normals = piece.GetVertexAccessor("NORMAL").AsVector3Array();
            string slot = piece.Material?.Name ?? "";
            // Needs the count before this slot is added: a third piece named "paint" gets 2 + 32 =
            // 34, from which Vertex.Slot gives 2 again.
            var look = ReadLook(piece.Material, slots.Count + (slot == "paint" ? Vertex.PaintSlot : 0));
            slots.Add(slot);
            // The look's normal is zero, so only its slot byte is set and the two can be joined by
            // "or".
            for (int i = 0; i < positions.Count; i++)
                vertices.Add(look with { Position = Mirrored(positions[i]), Normal = look.Normal | Vertex.PackNormal(Mirrored(normals[i]), 0) });
            foreach (var (a, b, c) in piece.GetTriangleIndices())
                indices.AddRange([first + a, first + c, first + b]);
            for (int k = 0; k < morphs.Length; k++)
            {
                // Each piece appends its changes in vertex order, which keeps them in step with
                // the joined vertices.
                var changes = piece.GetMorphTargetAccessors(k);
                morphs[k].Positions.AddRange(changes["POSITION"].AsVector3Array().Select(Mirrored));
                morphs[k].Normals.AddRange(changes["NORMAL"].AsVector3Array().Select(Mirrored));
            }
        }
        return new Drawing.Mesh(name, [.. vertices], [.. indices])
        {
            Slots = [.. slots],
            Morphs = [.. morphs.Select((m, k) => new MeshMorph(morphNames[k], [.. m.Positions], [.. m.Normals]))],
        };
    }

    /// <summary>A vertex at the origin that looks like the material.</summary>
    static Vertex ReadLook(SharpGLTF.Schema2.Material? material, int slot)
    {
        if (material is null)
            return new Vertex(default, default, Colour.White, slot: slot);
        var colour = material.FindChannel("BaseColor")?.Color ?? Vector4.One;
        float metal = 0, roughness = 0.5f, glow = 0;
        if (material.FindChannel("MetallicRoughness") is { } surface)
        {
            metal = surface.GetFactor("MetallicFactor");
            roughness = surface.GetFactor("RoughnessFactor");
        }
        if (material.FindChannel("Emissive") is { } light)
            glow = MathF.Max(light.Color.X, MathF.Max(light.Color.Y, light.Color.Z));
        // Alpha is no light and stays unconverted; gloss is the reverse of roughness, so 0.8 gives
        // 0.2.
        return new Vertex(default, default, new Colour(Shown(colour.X), Shown(colour.Y), Shown(colour.Z), colour.W), 1 - roughness, metal, glow, slot: slot);
    }

    /// <summary>Colours in the file add up as light does; ours are as the screen shows them.</summary>
    static float Shown(float light) => light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f;

    static Vector3 Mirrored(Vector3 v) => new(-v.X, v.Y, v.Z);
}
