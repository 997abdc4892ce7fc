/*
 * Holds OpenGL's functions as pointers that are called like methods. Open finds them by
 * reflection: each public function pointer's name, behind a prefix, is the name of an export in
 * raylib's library. Until then they are null, and a call would crash the process, so Open must
 * come before HasCard, Make, Free and everything else that draws. Nothing compares the declared
 * signatures with the native ones.
 */
using System.Reflection;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Hurtle.Desktop.Gl;

#pragma warning disable CS0649   // Open fills all functions by their names

/// <summary>
/// OpenGL 3.3 as far as we use it. raylib makes the window and loads the functions; we take them from its library, so that no further
/// package is needed, and leave raylib's own drawing alone: it would change the state behind ours.
/// </summary>
static unsafe partial class GL
{
    /// <summary>
    /// A new function needs only a public field here, named as in OpenGL without its "gl"; Open
    /// does the rest.
    /// </summary>
    public static delegate* unmanaged<uint, void> Enable, Disable, Clear, DepthFunc, CullFace, FrontFace;
    /// <summary>
    /// OpenGL's booleans are single bytes: 0 for false, 1 for true.
    /// </summary>
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<double, double, void> DepthRange;
    public static delegate* unmanaged<byte, byte, byte, byte, void> ColorMask;
    public static delegate* unmanaged<uint, uint, void> BlendFunc;
    public static delegate* unmanaged<float, float, void> PolygonOffset;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<int, int, int, int, void> Viewport;
    public static delegate* unmanaged<uint, byte*> GetString;
    public static delegate* unmanaged<void> Flush;

    /// <summary>
    /// The first argument is how many names to make, the second where they are written; Make passes
    /// 1 and the address of a local.
    /// </summary>
    public static delegate* unmanaged<int, uint*, void> GenBuffers, GenVertexArrays, GenTextures, GenFramebuffers, GenRenderbuffers;
    public static delegate* unmanaged<int, uint*, void> DeleteBuffers, DeleteVertexArrays, DeleteTextures, DeleteFramebuffers, DeleteRenderbuffers;

    public static delegate* unmanaged<uint, void> BindVertexArray, EnableVertexAttribArray;
    public static delegate* unmanaged<uint, uint, void> BindBuffer, VertexAttribDivisor;
    public static delegate* unmanaged<uint, uint, uint, void> BindBufferBase;
    public static delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    /// <summary>
    /// The last argument is an offset in bytes into the bound ArrayBuffer, not an address, hence
    /// nint. The same holds for the indices in DrawElementsInstanced.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer;
    public static delegate* unmanaged<uint, int, int, void> DrawArrays;
    public static delegate* unmanaged<uint, int, int, int, void> DrawArraysInstanced;
    public static delegate* unmanaged<uint, int, uint, nint, int, void> DrawElementsInstanced;

    public static delegate* unmanaged<uint, void> ActiveTexture, GenerateMipmap;
    public static delegate* unmanaged<uint, uint, void> BindTexture;
    public static delegate* unmanaged<uint, uint, int, void> TexParameteri;
    public static delegate* unmanaged<uint, int, void> PixelStorei;
    /// <summary>
    /// A null pointer for the pixels reserves the texture's memory without filling it.
    /// </summary>
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexSubImage2D;

    public static delegate* unmanaged<uint, uint, void> BindFramebuffer, BindRenderbuffer;
    public static delegate* unmanaged<uint, void> DrawBuffer, ReadBuffer;
    public static delegate* unmanaged<uint, uint> CheckFramebufferStatus;
    public static delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample;
    /// <summary>
    /// Two corners of the source, two of the destination, then the bits to copy and the filter.
    /// Depths can only be copied with Nearest.
    /// </summary>
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer;
    public static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels;

    public static delegate* unmanaged<uint, uint> CreateShader;
    public static delegate* unmanaged<uint> CreateProgram;
    /// <summary>
    /// Takes an array of strings and one of their lengths; null for the lengths means that each
    /// string ends with a zero byte.
    /// </summary>
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint, void> CompileShader, DeleteShader, LinkProgram, UseProgram, DeleteProgram;
    public static delegate* unmanaged<uint, uint, void> AttachShader;
    public static delegate* unmanaged<uint, uint, int*, void> GetShaderiv, GetProgramiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog, GetProgramInfoLog;
    /// <summary>
    /// Gives -1 for a name that the linked program doesn't use, and the Uniform functions ignore
    /// that place.
    /// </summary>
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public static delegate* unmanaged<uint, byte*, uint> GetUniformBlockIndex;
    public static delegate* unmanaged<uint, uint, uint, void> UniformBlockBinding;
    public static delegate* unmanaged<int, int, void> Uniform1i;
    public static delegate* unmanaged<int, float, void> Uniform1f;
    public static delegate* unmanaged<int, float, float, void> Uniform2f;
    public static delegate* unmanaged<int, float, float, float, void> Uniform3f;
    public static delegate* unmanaged<int, float, float, float, float, void> Uniform4f;
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;

    /// <summary>Takes the functions over; the window must be open.</summary>
    public static void Open()
    {
        // Searched for as raylib's own assembly would, so that it is the library that made the
        // window and not a second copy. The handle is kept for good, since the pointers lead into
        // it.
        nint raylib = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        foreach (var function in typeof(GL).GetFields(BindingFlags.Static | BindingFlags.Public))
        {
            // The constants of this class are public static fields, too, and are passed over here.
            if (!function.FieldType.IsFunctionPointer)
                continue;
            // For Clear this looks up "glad_glClear". A name that isn't exported throws, so a
            // misspelt field shows at the start and not at its first call.
            nint place = NativeLibrary.GetExport(raylib, "glad_gl" + function.Name);
            // The export is a variable that holds the function's address, so it is read once more.
            // raylib fills it while it makes the window.
            function.SetValue(null, *(nint*)place);
        }
    }

    /// <summary>Whether a graphics card does the work; else the processor does, on a few threads.</summary>
    public static bool HasCard
    {
        get
        {
            // Needs the window's context. Without an answer the name is empty, which counts as a
            // card.
            string name = Marshal.PtrToStringUTF8((nint)GetString(Renderer)) ?? "";
            return !name.Contains("llvmpipe") && !name.Contains("softpipe") && !name.Contains("SwiftShader") && !name.Contains("GDI Generic");
        }
    }

    /// <summary>Makes one object with any of the Gen... functions.</summary>
    public static uint Make(delegate* unmanaged<int, uint*, void> generate)
    {
        // A local lies on the stack, so its address can be passed on without pinning.
        uint made;
        generate(1, &made);
        return made;
    }

    /// <summary>
    /// Passes the address of its own copy, so the caller's variable still holds the old number
    /// afterwards and must not be used again.
    /// </summary>
    public static void Free(delegate* unmanaged<int, uint*, void> delete, uint made) => delete(1, &made);
}
