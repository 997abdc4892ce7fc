namespace Talvori.Utility;

/// <summary>Tells what may happen on any healthy player's disk (full, locked, forbidden, gone) from faults of the program.</summary>
static class IoFailure
{
    const int None = 0, AccessDenied = 5, OutOfMemory = 14, InUse = 32, HandleDiskFull = 39, DiskFull = 112;

    public static bool IsExpected(Exception e) =>
        e is UnauthorizedAccessException or DirectoryNotFoundException or FileNotFoundException
        || e is IOException && Code(e.HResult) is None or AccessDenied or OutOfMemory or InUse or HandleDiskFull or DiskFull;

    public static bool IsDiskFull(Exception e) => e is IOException && Code(e.HResult) is HandleDiskFull or DiskFull;

    static int Code(int result) => OperatingSystem.IsWindows() ? FileUtility.GetErrorCodeFromHresult(result) : FromErrno(result);

    /// <summary>Elsewhere an error carries the system's own number, in which the same failures have other codes.</summary>
    static int FromErrno(int errno) => errno switch
    {
        1 or 13 or 30 => AccessDenied,
        12 => OutOfMemory,
        11 or 35 => InUse,
        28 or 69 or 122 => DiskFull,
        _ => -1,
    };
}
