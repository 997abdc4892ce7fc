using System.Globalization;

namespace Utils;

/// <summary>Time stamps as every stored timer holds them, and the texts of timers.</summary>
public static class TimeUtils
{
    /// <summary>
    /// Whole seconds since 1970 in UTC; halves round to the even second. In January 2038 the count begins again from below: only the difference
    /// of two moments says anything.
    /// </summary>
    public static int GetNowSeconds() =>
        unchecked((int)(long)Math.Round((Clock.UtcNow - DateTimeOffset.UnixEpoch).TotalSeconds, MidpointRounding.ToEven));

    /// <summary>
    /// A stored moment; 0 if there is none. One that lies ahead, after a clock that was wrong, counts as now, and is stored so.
    /// </summary>
    /// <param name="mayLieAhead">Seconds by which it may.</param>
    public static int ReadMoment(string key, int mayLieAhead = 0)
    {
        int stored = Prefs.GetInt(key), now = GetNowSeconds();
        if (stored == 0 || stored - now <= mayLieAhead)
            return stored;
        Prefs.SetInt(key, now);
        return now;
    }

    /// <summary>05:07, or 01:02:03 from an hour on; never negative.</summary>
    public static string GetTimeString(int seconds)
    {
        int hours = Math.Max(seconds / 3600, 0);
        int minutes = Math.Max(seconds / 60 - 60 * hours, 0);
        int rest = Math.Max(seconds - 3600 * hours - 60 * minutes, 0);
        return hours == 0
            ? string.Format(CultureInfo.InvariantCulture, "{0:00}:{1:00}", minutes, rest)
            : string.Format(CultureInfo.InvariantCulture, "{0:00}:{1:00}:{2:00}", hours, minutes, rest);
    }

    /// <summary>As <see cref="GetTimeString"/>, with hundredths of a second behind.</summary>
    public static string GetTimeStringWithCentyseconds(float seconds)
    {
        // All is split from the rounded hundredths: 45.996 s is 00:46:00.
        int hundredths = Rounding.ToInt(seconds * 100.0);
        return GetTimeString(hundredths / 100) + string.Format(CultureInfo.InvariantCulture, ":{0:00}", Math.Max(hundredths % 100, 0));
    }
}
