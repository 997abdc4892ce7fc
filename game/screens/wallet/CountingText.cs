using Tumble.UI;
using Utils.Localizations;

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
            if (!Digits.TryRead(value, out long read))
                return;
            goal = read;
            from = shown ??= goal;
            start = Clock.RealTime + (goal > from ? CoinsOnTheirWay : 0);
            Show(Digits.Grouped(from));
        }
    }

    protected override void OnFrame()
    {
        if (shown == goal || Clock.RealTime < start)
            return;
        float part = Clock.RealSince(start) / Seconds;
        shown = part < 1 ? from + (long)((goal - from) * Ease.Out(part)) : goal;
        Show(Digits.Grouped(shown.Value));
    }

    internal static void Reset() => shown = null;
}
