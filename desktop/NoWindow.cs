using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Tumble.Storage;

namespace Hurtle.Desktop;

/// <summary>
/// The end of the program where no window can be opened. raylib tells of it, goes on without one, and crashes; nothing can be thrown
/// through it. So the program ends while raylib tells.
/// </summary>
static unsafe class NoWindow
{
    /// <summary>The window library's codes for: no OpenGL, too old an OpenGL, no such pixels, no screen.</summary>
    static readonly string[] hopeless = ["65542", "65543", "65545", "65550"];

    public static void Expect() => Raylib.SetTraceLogCallback(&Hear);
    public static void Forget() => Raylib.SetTraceLogCallback(null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        string line = Logging.GetLogMessage((nint)format, (nint)values);
        if (!hopeless.Any(line.Contains))
        {
            EngineLog.Warning(line);
            return;
        }
        string why = line[(line.LastIndexOf(": ", StringComparison.Ordinal) + 2)..];
        LastWord.Say($"No window can be opened ({why}): the game needs a screen with OpenGL 3.3. --headless plays without one.");
        Environment.Exit(1);
    }
}
