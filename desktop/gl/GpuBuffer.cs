namespace Hurtle.Desktop.Gl;

/// <summary>Memory of the graphics card for vertices, indices, instances or shared uniforms.</summary>
sealed unsafe class GpuBuffer(uint target) : IDisposable
{
    readonly uint buffer = GL.Make(GL.GenBuffers);

    public void Bind() => GL.BindBuffer(target, buffer);

    /// <summary>Makes it the numbered uniform buffer that shaders share.</summary>
    public void BindTo(uint binding) => GL.BindBufferBase(target, binding, buffer);

    /// <summary>Puts new data in place of the old, whatever their sizes. The driver need not wait for draws that still read the old.</summary>
    public void Set<T>(ReadOnlySpan<T> data, bool isStream = true) where T : unmanaged
    {
        Bind();
        fixed (T* first = data)
            GL.BufferData(target, (nint)data.Length * sizeof(T), first, isStream ? GL.StreamDraw : GL.StaticDraw);
    }

    public void Dispose() => GL.Free(GL.DeleteBuffers, buffer);
}
