namespace Tumble.Storage;

/// <summary>Replaces a file whole or not at all, also when the process is killed in the middle or the disk is full.</summary>
public static class AtomicFile
{
    /// <param name="oldGoesTo">Where the file that is replaced stays, in place of the one that was there; null if nobody needs it.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, string? oldGoesTo = null)
    {
        string temporary = Folders.Ready(path) + ".new";
        using (var file = File.OpenHandle(temporary, FileMode.Create, FileAccess.Write, FileShare.None, preallocationSize: bytes.Length))
        {
            RandomAccess.Write(file, bytes, 0);
            RandomAccess.FlushToDisk(file);
        }
        if (oldGoesTo is not null && File.Exists(path))
            File.Replace(temporary, path, oldGoesTo);   // the path names a whole file at every moment
        else
            File.Move(temporary, path, overwrite: true);
    }
}
