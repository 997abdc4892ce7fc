using System.Runtime;
using Tumble.Storage;

namespace Hurtle.Desktop;

/// <summary>
/// Some code can't be compiled with the build, such as the runtime's own lists when they hold our values. So the build plays a run, and the runtime
/// notes which methods it compiles. At each start it then compiles these ahead of their use, on another thread: else the first crash would wait.
/// </summary>
static class CodeAhead
{
    const string Noted = "start", InUse = "used";

    public static void Note() => Open(Noted);

    public static void Compile()
    {
        try
        {
            // In the end the runtime writes over what it read, and who plays for seconds meets no crash.
            File.Copy(Path.Combine(Folders.Cache, Noted), Path.Combine(Folders.Cache, InUse), overwrite: true);
            Open(InUse);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Open(Noted);   // nothing is noted yet, or nothing can be written here
        }
    }

    static void Open(string notes)
    {
        ProfileOptimization.SetProfileRoot(Folders.Cache);
        ProfileOptimization.StartProfile(notes);
    }
}
