namespace Hurtle.Desktop.Gl;

/// <summary>Tells a shader's inputs where their data lies. Bind the buffer that an input reads before describing it.</summary>
sealed unsafe class VertexArray : IDisposable
{
    readonly uint array = GL.Make(GL.GenVertexArrays);

    /// <summary>For shaders that make all corners from their numbers.</summary>
    public static VertexArray None => field ??= new();

    public void Bind() => GL.BindVertexArray(array);

    /// <param name="type">Bytes are read as 0 to 1, or -1 to 1 if signed; floats as they are.</param>
    /// <param name="perInstance">One value for each instance in place of one for each vertex.</param>
    public static void Input(uint place, int components, uint type, int stride, nint offset, bool perInstance = false)
    {
        GL.EnableVertexAttribArray(place);
        GL.VertexAttribPointer(place, components, type, (byte)(type == GL.Float ? 0 : 1), stride, offset);
        GL.VertexAttribDivisor(place, perInstance ? 1u : 0);
    }

    public void Dispose() => GL.Free(GL.DeleteVertexArrays, array);
}
