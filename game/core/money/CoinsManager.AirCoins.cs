using System.Globalization;
using Hurtle.Audio;
using Tumble.Audio;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle;

/// <summary>
/// A counter that shows during a run what is collected in the air. It only counts: the run's result pays. Builds that lack the text do
/// without.
/// </summary>
public sealed partial class CoinsManager
{
    public UiText? airCoinsTxt;

    /// <summary>Animations that bring the counter in (and take it out backwards), and that play at each coin.</summary>
    public AnimatedObject? airCoinsInAnim, airCoinsAddAnim;

    public string airCoinsFormat = "+{0}";

    readonly PitchRow airCoinPitches = new(notes: 5, pause: 1);
    bool airCoinsShowed;

    public int AirCoinsValue { get; set; }

    public void AddAirCoins(int coins)
    {
        if (!Alive(airCoinsTxt))
            return;
        if (!GameRun.Now.IsFinished)   // who has won is the show
            ShowAirCoins();
        airCoinsAddAnim.OrNull()?.Enable();
        AirCoinsValue += coins;
        ShowAirCoinsValue();
        if (GameManager.Instance is { AttemptsCounter: > 1 } && DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.pickupCoinShort, 0.6f, airCoinPitches.Next());
    }

    public void ShowAirCoins() => SlideAirCoins(show: true);
    public void HideAirCoins() => SlideAirCoins(show: false);

    void SlideAirCoins(bool show)
    {
        if (!Alive(airCoinsTxt) || airCoinsShowed == show)
            return;
        airCoinsShowed = show;
        airCoinsInAnim.OrNull()?.Enable(revers: !show);
    }

    void ShowAirCoinsValue()
    {
        if (Alive(airCoinsTxt))
            airCoinsTxt.Text = string.Format(CultureInfo.InvariantCulture, airCoinsFormat, Digits.Grouped(AirCoinsValue));
    }
}
