using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Tumble.Storage;

namespace Tumble.Drawing.Import;

/// <summary>
/// How open the corners of shapes are, kept in the cache: to find out takes most of the time in which a level is read for the first time. One
/// file holds all that was ever found out, a record for each form whatever its paint; who finds out more writes it at its end.
/// </summary>
static class KeptOpenness
{
    /// <summary>Bytes before the values: the checksum of all that follows, the form's own, and how many values there are.</summary>
    const int Head = 3 * sizeof(uint);

    public static string Path => System.IO.Path.Combine(Folders.Cache, $"openness-{ImportMark.Value:x8}");

    static readonly Lock gate = new();
    static readonly Dictionary<(uint Form, int Count), ReadOnlyMemory<byte>> known = [];
    static string? openFile;

    /// <summary>Sets how open each vertex is, as it was found out before or by the action.</summary>
    public static void Apply(Mesh mesh, Action findOut)
    {
        lock (gate)
        {
            Open(Path);
            var key = (FormOf(mesh), mesh.Vertices.Length);
            if (known.TryGetValue(key, out var kept))
            {
                for (int i = 0; i < mesh.Vertices.Length; i++)
                    mesh.Vertices[i].Open = kept.Span[i];
                return;
            }
            findOut();
            known[key] = Add(key.Item1, Array.ConvertAll(mesh.Vertices, static v => v.Open));
        }
    }

    static uint FormOf(Mesh mesh)
    {
        var form = new byte[mesh.Vertices.Length * 16 + mesh.Indices.Length * sizeof(int)];
        for (int i = 0; i < mesh.Vertices.Length; i++)
            MemoryMarshal.Write(form.AsSpan(i * 16), (mesh.Vertices[i].Position, mesh.Vertices[i].Normal));
        MemoryMarshal.AsBytes(mesh.Indices.AsSpan()).CopyTo(form.AsSpan(mesh.Vertices.Length * 16));
        return Checksum.Of(form);
    }

    static void Open(string file)
    {
        if (openFile == file)
            return;
        openFile = file;
        known.Clear();
        if (!File.Exists(file))
            return;
        try
        {
            ReadAll(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Info($"\"{file}\" can't be read, and its shades are found out anew: {e.Message}");
        }
    }

    /// <summary>Up to a record that isn't whole: another process may have been stopped while it wrote.</summary>
    static void ReadAll(ReadOnlyMemory<byte> left)
    {
        while (left.Length >= Head)
        {
            var head = left.Span;
            int count = BinaryPrimitives.ReadInt32LittleEndian(head[8..]);
            if (count < 0 || count > left.Length - Head || BinaryPrimitives.ReadUInt32LittleEndian(head) != Checksum.Of(head[4..(Head + count)]))
            {
                File.Delete(openFile!);   // what is written after it would never be found
                return;
            }
            known[(BinaryPrimitives.ReadUInt32LittleEndian(head[4..]), count)] = left.Slice(Head, count);
            left = left[(Head + count)..];
        }
    }

    static ReadOnlyMemory<byte> Add(uint form, byte[] values)
    {
        var record = new byte[Head + values.Length];
        BinaryPrimitives.WriteUInt32LittleEndian(record.AsSpan(4), form);
        BinaryPrimitives.WriteInt32LittleEndian(record.AsSpan(8), values.Length);
        values.CopyTo(record, Head);
        BinaryPrimitives.WriteUInt32LittleEndian(record, Checksum.Of(record.AsSpan(4)));
        try
        {
            using var file = new FileStream(Folders.Ready(openFile!), FileMode.Append, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            file.Write(record);   // at once: several games may do so
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Info($"The shades of a shape can't be kept for the next start: {e.Message}");
        }
        return values;
    }
}
