using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>A mesh on the graphics card, and where its instances come from.</summary>
sealed class GpuMesh : IDisposable
{
    readonly GpuBuffer vertices = new(GL.ArrayBuffer), indices = new(GL.ElementArrayBuffer);
    readonly VertexArray array = new();
    int version = -1;

    public int LastUsed { get; set; }

    public void Bind(Mesh mesh)
    {
        array.Bind();
        if (version == mesh.Version)
            return;
        vertices.Set<Vertex>(mesh.Vertices, isStream: false);
        if (version < 0)
        {
            VertexArray.Input(0, 3, GL.Float, 24, 0);
            VertexArray.Input(1, 4, GL.Byte, 24, 12);
            VertexArray.Input(2, 4, GL.UnsignedByte, 24, 16);
            VertexArray.Input(3, 4, GL.UnsignedByte, 24, 20);
            indices.Set<int>(mesh.Indices, isStream: false);
        }
        version = mesh.Version;
    }

    public void Dispose()
    {
        vertices.Dispose();
        indices.Dispose();
        array.Dispose();
    }
}

/// <summary>Puts meshes on the graphics card when they are first drawn, and takes those away that haven't been for long.</summary>
sealed class GpuMeshes
{
    /// <summary>Pictures after which a mesh that isn't drawn gives its room back.</summary>
    const int Patience = 3600;

    readonly Dictionary<Mesh, GpuMesh> kept = [];
    readonly List<Mesh> unused = [];
    int picture;

    public void Bind(Mesh mesh)
    {
        if (!kept.TryGetValue(mesh, out var copy))
            kept[mesh] = copy = new GpuMesh();
        copy.LastUsed = picture;
        copy.Bind(mesh);
    }

    /// <summary>Gives back what hasn't been drawn for long.</summary>
    public void BeginPicture()
    {
        if (++picture % Patience != 0)
            return;
        foreach (var (mesh, copy) in kept)
            if (picture - copy.LastUsed > Patience)
                unused.Add(mesh);
        foreach (var mesh in unused)
        {
            kept[mesh].Dispose();
            kept.Remove(mesh);
        }
        unused.Clear();
    }
}
