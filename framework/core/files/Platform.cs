/*
 * Reads a platform number from a content file on first use and keeps it in a static field for
 * later calls. Negative values mean that no number is known yet, so Current tries again.
 */
using System.Globalization;
using Tumble.Storage;

namespace Talvori;

/// <summary>The platform that the build was made for, as a line of the build's content says.</summary>
public static class Platform
{
    public const int MissingPlatformFile = -2;
    public const int Unknown = 0;
    public const int iOS = 1;
    public const int tvOS = 2;
    public const int Android = 3;
    public const int Amazon = 4;
    public const int WSAPlayer = 5;
    /// <summary>
    /// The same number as WSAPlayer, so it shares that name and needs no entry of its own in
    /// AllPlatforms.
    /// </summary>
    public const int Windows = WSAPlayer;
    public const int macOS = 7;
    public const int WindowsStandalone = 8;
    public const int Linux = 9;
    public const int WebGL = 10;
    public const int SamsungTV = 11;
    public const int Switch = 12;
    public const int DedicatedServer = 13;

    const string PlatformFile = "Core/BuildDefines/platformInfo.txt";
    const int NotRead = -1;

    static int current = NotRead;

    public static IReadOnlyList<int> AllPlatforms { get; } =
        [iOS, tvOS, Amazon, Android, WSAPlayer, macOS, WindowsStandalone, Linux, WebGL, SamsungTV, Switch, DedicatedServer];

    /// <summary>A missing file is looked for again at each call.</summary>
    public static int Current
    {
        get
        {
            // Both NotRead and MissingPlatformFile are below zero and lead to a read; Unknown is 0
            // and is kept.
            if (current < 0)
                ReloadCurrentPlatformFile();
            return current;
        }
    }

    public static string CurrentPlatformName => GetPlatformName(Current);

    public static void ReloadCurrentPlatformFile() => current = ReadPlatformFile();

    public static int ReadPlatformFile()
    {
        if (ContentFiles.Text(PlatformFile) is not { } text)
            return MissingPlatformFile;
        // Spaces or a line break around the number are allowed. Text that is no number gives
        // Unknown; a number without a constant is returned as it is and gets the name "Unknown".
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int platform) ? platform : Unknown;
    }

    public static string GetPlatformName(int platform) => platform switch
    {
        iOS => "iOS",
        tvOS => "tvOS",
        Android => "Android",
        Amazon => "Amazon",
        WSAPlayer => "WSAPlayer",
        macOS => "macOS",
        WindowsStandalone => "WindowsStandalone",
        Linux => "Linux",
        WebGL => "WebGL",
        SamsungTV => "SamsungTV",
        Switch => "Nintendo Switch",
        DedicatedServer => "Dedicated Server",
        _ => "Unknown",
    };
}
