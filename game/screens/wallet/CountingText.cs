using System.Globalization;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>
/// A balance that counts to each new value. The next scene's counts on from what the last one showed, once the coins have had the time to
/// fly there. In real time.
/// </summary>
public sealed class CountingText : UiText
{
    const float Seconds = 0.5f, CoinsOnTheirWay = 0.5f;

    static long? shown;

    long from, goal;
    double start;

    public override string Text
    {
        get => base.Text;
        set
        {
            if (!long.TryParse(value, NumberStyles.Number, CultureInfo.InvariantCulture, out goal))
                return;
            from = shown ??= goal;
            start = Clock.RealTime + (goal > from ? CoinsOnTheirWay : 0);
            Show(Grouped(from));
        }
    }

    protected override void OnFrame()
    {
        if (shown == goal || Clock.RealTime < start)
            return;
        float part = (float)(Clock.RealTime - start) / Seconds;
        shown = part < 1 ? from + (long)((goal - from) * Ease.Out(part)) : goal;
        Show(Grouped(shown.Value));
    }

    static string Grouped(long value) => value.ToString("N0", CultureInfo.InvariantCulture);

    internal static void Reset() => shown = null;
}
