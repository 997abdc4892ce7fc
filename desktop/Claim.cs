using Tumble.Storage;

namespace Hurtle.Desktop;

/// <summary>Keeps the player's folder for one game at a time: two would overwrite each other's coins. It ends with the process, however that ends.</summary>
static class Claim
{
    /// <summary>The errors that mean "somebody has it" on Linux, macOS and Windows.</summary>
    static readonly int[] taken = [11, 35, unchecked((int)0x80070020)];

    /// <summary>Null where nothing can be written: nothing can be overwritten either.</summary>
    /// <param name="isTaken">Another game has it.</param>
    public static IDisposable? On(string folder, out bool isTaken)
    {
        isTaken = false;
        try
        {
            return new FileStream(Folders.Ready(Path.Combine(folder, "running")), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException e) when (taken.Contains(e.HResult))
        {
            isTaken = true;
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
