/*
 * Writes the balance in shown into every living counter text, after each earning or spending and
 * when the language changes. Earnings with animation also pop the counters, and SpendCoins asks
 * CounterPosition where to put its "-N". Texts and panels are paired by index in their two lists.
 */
using Talvori.Localization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle;

/// <summary>The counters that show the balance.</summary>
public sealed partial class CoinsManager
{
    /// <summary>All texts that show the coins.</summary>
    public List<UiText> coinsTxts = [];

    /// <summary>The panel of each counter: only a shown one pops.</summary>
    public List<GuiRectAnim> coinsTxtsAnims = [];

    readonly Dictionary<UiText, Routine> pops = [];

    void ShowCounters()
    {
        string text = Digits.Grouped(shown);
        foreach (var counter in coinsTxts)
            if (Alive(counter))
                counter.Text = text;
    }

    /// <summary>Each language groups digits in its own way.</summary>
    void ShowCounters(ILanguage language) => ShowCounters();

    void PopCounters()
    {
        if (!Object.ActiveInTree)
            return;
        for (int i = 0; i < coinsTxts.Count && i < coinsTxtsAnims.Count; i++)
        {
            var counter = coinsTxts[i];
            if (!Alive(coinsTxtsAnims[i]) || !coinsTxtsAnims[i].show)
                continue;
            // A pop still running is stopped first, or two routines would write the same scale.
            if (pops.Remove(counter, out var running))
                running.Stop();
            pops[counter] = Run(ShowAnimTxt(counter));
        }
    }

    static IEnumerator ShowAnimTxt(UiText counter)
    {
        // Scale falls from 1.25 as progress grows by six a second, so a pop lasts about a sixth of
        // a second.
        for (float progress = 0; progress < 1; progress += Clock.Delta * 6)
        {
            counter.Transform.LocalScale = new Vector3(Ease.Mix(1.25f, 1, progress));
            yield return null;
        }
        counter.Transform.LocalScale = Vector3.One;
    }

    /// <summary>
    /// The first living counter under a shown panel wins; zero if there is none.
    /// </summary>
    Vector2 CounterPosition()
    {
        foreach (var counter in coinsTxts)
            if (Alive(counter) && counter.Object.InParents<GuiRectAnim>() is { show: true })
                return new Vector2(counter.Transform.Position.X, counter.Transform.Position.Y);
        return Vector2.Zero;
    }
}
