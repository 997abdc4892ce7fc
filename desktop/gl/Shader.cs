using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Hurtle.Desktop.Gl;

/// <summary>Where a shader keeps one of its values. Look it up once, set it as often as needed while the shader is in use.</summary>
readonly unsafe struct Uniform(int place)
{
    public void Set(int value) => GL.Uniform1i(place, value);
    public void Set(float value) => GL.Uniform1f(place, value);
    public void Set(Vector2 value) => GL.Uniform2f(place, value.X, value.Y);
    public void Set(Vector3 value) => GL.Uniform3f(place, value.X, value.Y, value.Z);
    public void Set(Vector4 value) => GL.Uniform4f(place, value.X, value.Y, value.Z, value.W);

    /// <summary>.NET's row vectors lie in memory as OpenGL's column vectors do.</summary>
    public void Set(in Matrix4x4 value)
    {
        fixed (float* first = &value.M11)
            GL.UniformMatrix4fv(place, 1, 0, first);
    }
}

/// <summary>
/// A program for the graphics card, from one source that holds both stages between <c>#ifdef VERTEX</c> and <c>#ifdef FRAGMENT</c>.
/// <c>#include "file"</c> takes in another of the embedded sources.
/// </summary>
sealed unsafe class Shader : IDisposable
{
    readonly uint program;

    /// <param name="path">An embedded source, such as "world/sky.glsl".</param>
    /// <param name="defines">Names, or names and values, that switch features of the source on.</param>
    public Shader(string path, params ReadOnlySpan<string> defines)
    {
        string head = "#version 330\n" + string.Concat(defines.ToArray().Select(d => $"#define {d}\n"));
        string source = Read(path);
        program = GL.CreateProgram();
        uint vertex = Compile(GL.VertexShader, head + "#define VERTEX\n" + source, path);
        uint fragment = Compile(GL.FragmentShader, head + "#define FRAGMENT\n" + source, path);
        GL.AttachShader(program, vertex);
        GL.AttachShader(program, fragment);
        GL.LinkProgram(program);
        GL.DeleteShader(vertex);
        GL.DeleteShader(fragment);
        int linked, length;
        GL.GetProgramiv(program, GL.LinkStatus, &linked);
        if (linked != 0)
            return;
        var log = stackalloc byte[2000];
        GL.GetProgramInfoLog(program, 2000, &length, log);
        throw new InvalidOperationException($"{path} can't be linked: {Encoding.UTF8.GetString(log, length)}");
    }

    public void Use() => GL.UseProgram(program);

    /// <summary>Fills the viewport, whatever was there. For shaders that include whole.glsl.</summary>
    public void Fill()
    {
        Use();
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        VertexArray.None.Bind();
        GL.DrawArrays(GL.Triangles, 0, 3);
    }

    /// <summary>A value that the shader doesn't have can be set without harm.</summary>
    public Uniform Find(string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return new Uniform(GL.GetUniformLocation(program, text));
    }

    /// <summary>Tells the shader which picture unit a sampler reads; it keeps that.</summary>
    public void SetSampler(string name, int unit)
    {
        Use();
        Find(name).Set(unit);
    }

    /// <summary>Connects a block of values with a numbered uniform buffer that many shaders share.</summary>
    public void Share(string block, uint binding)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(block + '\0'))
            if (GL.GetUniformBlockIndex(program, text) is var index and not GL.InvalidIndex)
                GL.UniformBlockBinding(program, index, binding);
    }

    public void Dispose() => GL.DeleteProgram(program);

    static uint Compile(uint stage, string source, string path)
    {
        uint shader = GL.CreateShader(stage);
        byte* text = (byte*)Marshal.StringToCoTaskMemUTF8(source);
        GL.ShaderSource(shader, 1, &text, null);
        Marshal.FreeCoTaskMem((nint)text);
        GL.CompileShader(shader);
        int compiled, length;
        GL.GetShaderiv(shader, GL.CompileStatus, &compiled);
        if (compiled != 0)
            return shader;
        var log = stackalloc byte[2000];
        GL.GetShaderInfoLog(shader, 2000, &length, log);
        throw new InvalidOperationException($"{path} can't be compiled: {Encoding.UTF8.GetString(log, length)}");
    }

    static string Read(string path)
    {
        using var stream = typeof(Shader).Assembly.GetManifestResourceStream(path)
            ?? throw new FileNotFoundException($"There is no embedded shader \"{path}\"");
        var text = new StringBuilder();
        foreach (string line in new StreamReader(stream).ReadToEnd().Split('\n'))
            text.Append(line.StartsWith("#include", StringComparison.Ordinal) ? Read(line.Split('"')[1]) : line).Append('\n');
        return text.ToString();
    }
}
