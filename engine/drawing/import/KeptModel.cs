/*
 * Get hashes the GLB's bytes and asks Read for a kept copy made from the same bytes. If there is
 * none, it imports the file, runs finish on it and hands the result to Keep. A kept file starts
 * with three uints: the checksum of all that follows, ImportMark.Value and the source's checksum;
 * the parts come after them. Nothing in the file names its fields, so Read, ReadMesh, Value and
 * Values must take them in the order and width in which Keep, Write and WriteAll put them: change
 * both sides together.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Storage;

namespace Tumble.Drawing.Import;

/// <summary>
/// Models as they are in memory, kept in the cache: reading a GLB and finding out how open its vertices are takes fifty times as long.
/// </summary>
static class KeptModel
{
    /// <summary>
    /// From the cache while the file says what it said; else read anew, finished, and kept. Its time doesn't count: unpacking a game changes it.
    /// </summary>
    public static Model Get(string name, string path, Func<Model, Model> finish)
    {
        // The name alone picks the kept file, and finish isn't part of the check: the same name
        // and source must come with the same finish.
        string keptPath = Path.Combine(Folders.Cache, "models", name + ".model");
        byte[] source = File.ReadAllBytes(path);
        uint known = Checksum.Of(source);
        if (Read(name, keptPath, known) is { } kept)
            return kept;
        using var stream = new MemoryStream(source);
        var model = finish(GlbFile.Read(name, stream));
        Keep(model, keptPath, known);
        return model;
    }

    /// <summary>Null on any doubt: the model itself is still there.</summary>
    static Model? Read(string name, string path, uint source)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            byte[] bytes = File.ReadAllBytes(path);
            using var reader = new BinaryReader(new MemoryStream(bytes));
            // The checksum skips its own four bytes. It is compared before any count is used, so a
            // damaged file is turned down before an array is made from it.
            if (reader.ReadUInt32() != Checksum.Of(bytes.AsSpan(sizeof(uint)))
                || reader.ReadUInt32() != ImportMark.Value || reader.ReadUInt32() != source)
                return null;
            var parts = new ModelPart[reader.ReadInt32()];
            // Arguments are evaluated from left to right, so these reads follow the file: name,
            // parent, position, turn, scale, then whether a mesh follows.
            for (int i = 0; i < parts.Length; i++)
                parts[i] = new ModelPart(reader.ReadString(), reader.ReadInt32(), Value<Vector3>(reader), Value<Quaternion>(reader), Value<Vector3>(reader),
                    reader.ReadBoolean() ? ReadMesh(reader) : null);
            return new Model(name, parts);
        }
        catch (Exception e)
        {
            // A failure of any kind counts as a miss, a file that ends too early included: Get
            // then imports the model and writes over this one.
            EngineLog.Info($"\"{path}\" can't be read, and is made anew: {e.Message}");
            return null;
        }
    }

    static Mesh[] ReadMeshes(BinaryReader reader) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadMesh(reader))];

    /// <summary>
    /// Calls itself through ReadMeshes for the plainer forms, and ends at meshes that have none,
    /// whose count is 0.
    /// </summary>
    static Mesh ReadMesh(BinaryReader reader)
    {
        string name = reader.ReadString();
        string[] slots = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => reader.ReadString())];
        var morphs = new MeshMorph[reader.ReadInt32()];
        for (int i = 0; i < morphs.Length; i++)
            morphs[i] = new MeshMorph(reader.ReadString(), Values<Vector3>(reader), Values<Vector3>(reader));
        // Constructor arguments are read before the initializer runs, so vertices and indices come
        // first and the plainer forms last. Slots and morphs stand before them in the file and
        // were read above.
        return new Mesh(name, Values<Vertex>(reader), Values<int>(reader)) { Slots = slots, Morphs = morphs, Plainer = ReadMeshes(reader) };
    }

    /// <summary>
    /// Builds the whole file in memory, because the checksum at its front is known only when the
    /// rest is there.
    /// </summary>
    static void Keep(Model model, string path, uint source)
    {
        var bytes = new MemoryStream();
        var writer = new BinaryWriter(bytes);
        writer.Write(0u);   // room for the checksum
        writer.Write(ImportMark.Value);
        writer.Write(source);
        writer.Write(model.Parts.Count);
        foreach (var part in model.Parts)
        {
            writer.Write(part.Name);
            writer.Write(part.Parent);
            Write(writer, [part.Position]);
            Write(writer, [part.Turn]);
            Write(writer, [part.Scale]);
            writer.Write(part.Mesh is not null);
            if (part.Mesh is not null)
                Write(writer, part.Mesh);
        }
        // The stream's buffer can be longer than what was written, so it is cut to the length.
        var whole = bytes.GetBuffer().AsSpan(0, (int)bytes.Length);
        MemoryMarshal.Write(whole, Checksum.Of(whole[sizeof(uint)..]));
        try
        {
            AtomicFile.Write(path, whole);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The caller has its model all the same; only the next start must import it again.
            EngineLog.Info($"The model \"{model.Name}\" can't be kept for the next start: {e.Message}");
        }
    }

    static void Write(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        writer.Write(mesh.Slots.Length);
        foreach (string slot in mesh.Slots)
            writer.Write(slot);
        writer.Write(mesh.Morphs.Length);
        foreach (var morph in mesh.Morphs)
        {
            writer.Write(morph.Name);
            WriteAll(writer, morph.Positions);
            WriteAll(writer, morph.Normals);
        }
        WriteAll(writer, mesh.Vertices);
        WriteAll(writer, mesh.Indices);
        writer.Write(mesh.Plainer.Length);
        foreach (var form in mesh.Plainer)
            Write(writer, form);
    }

    /// <summary>
    /// The count is of elements, not bytes: three ints take 4 + 12 = 16 bytes.
    /// </summary>
    static void WriteAll<T>(BinaryWriter writer, T[] values) where T : unmanaged
    {
        writer.Write(values.Length);
        Write<T>(writer, values);
    }

    /// <summary>
    /// Writes no count, so the reader must know how many there are: one for Value, the number
    /// before them for Values.
    /// </summary>
    static void Write<T>(BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged => writer.Write(MemoryMarshal.AsBytes(values));

    static T Value<T>(BinaryReader reader) where T : unmanaged
    {
        T value = default;
        // BinaryReader doesn't read ahead, so its stream stands at the next unread byte. Too few
        // bytes throw, which Read takes as a miss.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(new Span<T>(ref value)));
        return value;
    }

    static T[] Values<T>(BinaryReader reader) where T : unmanaged
    {
        var values = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
