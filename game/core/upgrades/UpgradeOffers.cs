/*
 * Draws the three upgrade buttons and carries out their presses. Update shows the levels, then
 * draws the video offers, then sets prices and states; the state and price left on a button decide
 * what its next Press does. Three levels are told apart: the shown one, the paid one and the
 * highest reached, which can lie above the paid one after a step back. UpgradeVideos holds the
 * offers, and the manager holds the levels.
 */
using System.Globalization;
using Hurtle.Audio;
using Hurtle.Screens;
using Tumble.UI;

namespace Hurtle;

/// <summary>The three buttons of the play menu: what they show, and what a press does.</summary>
sealed class UpgradeOffers(CarParameterManager upgrades)
{
    readonly UpgradeVideos videos = new(upgrades);
    /// <summary>
    /// While true, the next Update also runs ShowAtFirst; Refresh sets it again.
    /// </summary>
    bool isFirstUpdate = true;

    public void Press(Upgrade which)
    {
        if (upgrades.ButtonOf(which) is not { } button || upgrades.ShownLevelOf(which) >= CarParameterManager.MaxEngineUpgradesLevels)
            return;
        // The state comes from the last ShowPrice. This way spends no coins and raises no level
        // itself.
        if (button.state is UpgradeButton.State.forVideo or UpgradeButton.State.customizeForVideo)
        {
            Core.Audio?.Play("Button_Click");
            PomkPluginsBinding.Instance?.ShowVideo(UpgradeVideos.PlacementOf(which));
            return;
        }
        if (CoinsManager.Instance is not { } coins || !coins.HasCoins(button.price, showAnimIfFalse: true, openShopStore: true))
        {
            Core.Audio?.Play("Button_Click_Inactive");
            button.PlayDontEnoughCoinsAnim(withCoinsManager: false);
            return;
        }
        // Read before Raise changes it, as the check and the log below both need the old level.
        int paid = upgrades.PaidLevelOf(which);
        // A level that was reached before and stepped back from is no level to buy.
        if (which != Upgrade.Earnings && paid != upgrades.ReachedLevelOf(which) && !upgrades.useUpgradesPerLevel)
            return;
        // All refusals lie above, so coins go only when a level is raised for them.
        coins.SpendCoins(button.price);
        upgrades.Raise(which);
        // Levels count from 0 but players see them from 1: at paid level 4 they see 5, and the one
        // just bought is 6, which is 4 + 2.
        EventManager.LogEventUpgrade(which, forVideo: false, paid + 2);
    }

    public void Refresh()
    {
        // With -1 no button counts as pressed, so the redraw brings no upgrade sound or animation.
        isFirstUpdate = true;
        Update(-1);
    }

    /// <param name="pressed">The upgrade whose level has just changed, else -1.</param>
    /// <param name="keepsVideos">The same films stay offered.</param>
    public void Update(int pressed, bool keepsVideos = false)
    {
        ShowPlain(upgrades.engineVal, Upgrade.Engine);
        ShowPlain(upgrades.tiresVal, Upgrade.Tires);
        ShowPlain(upgrades.offlineEarningVal, Upgrade.Earnings);
        if (isFirstUpdate)
        {
            isFirstUpdate = false;
            // Earnings need no such start, since ShowLevel gives them the full SetLevel each time.
            // Engine and tires may take its short way, which sets only text and chunks.
            ShowAtFirst(Upgrade.Engine);
            ShowAtFirst(Upgrade.Tires);
        }
        // All levels come before any price: a row of lights that gets full pays a bonus, and that may buy the button beside it.
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            ShowLevel(which, pressed == (int)which);
        // Must come before ShowPrices, which reads the offers to choose each button's state.
        if (!keepsVideos)
            videos.Draw(pressed);
        ShowPrices();
    }

    public void ShowPrices()
    {
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            ShowPrice(which);
    }

    void ShowAtFirst(Upgrade which)
    {
        if (upgrades.ButtonOf(which) is not { } button)
            return;
        int shown = upgrades.ShownLevelOf(which), paid = upgrades.PaidLevelOf(which);
        // Without levels per game level, the button first gets the reached level, then text and
        // chunks go back to the paid one: with 12 reached and 9 paid, SetLevel gets 12 and the
        // other two get 9.
        button.SetLevel(upgrades.useUpgradesPerLevel ? shown : upgrades.ReachedLevelOf(which), afterButtonDown: false);
        button.SetLevelTxt(upgrades.useUpgradesPerLevel ? shown : paid);
        button.SetLevelChunks(upgrades.useUpgradesPerLevel ? shown : paid);
    }

    void ShowLevel(Upgrade which, bool wasPressed)
    {
        if (upgrades.ButtonOf(which) is not { } button)
            return;
        int shown = upgrades.ShownLevelOf(which), paid = upgrades.PaidLevelOf(which);
        // A paid level that isn't above the reached one is nothing new: 9 paid with 12 reached
        // ends here, while 13 paid goes on to be marked and celebrated.
        if (which != Upgrade.Earnings && upgrades.ReachedLevelOf(which) >= paid && !upgrades.useUpgradesPerLevel)
        {
            button.SetLevelTxt(paid);
            button.SetLevelChunks(shown);
            if (wasPressed)
                Core.Audio?.Play("Button_Click");
            return;
        }
        upgrades.MarkReached(which);
        button.SetLevel(shown, wasPressed);
        if (!wasPressed)
            return;
        upgrades.levelUpAnim.OrNull()?.Show(button.notificationPos);
        // A button's own sound is started directly, so the audio setting has to be checked here.
        if (button.overrideAudioEffect.OrNull() is not { } own)
            Core.Audio?.Play(which == Upgrade.Engine ? "Upgrade1" : "Upgrade2");
        else if (SfxManager.AudioEnabled)
            own.Play();
    }

    void ShowPrice(Upgrade which)
    {
        if (upgrades.ButtonOf(which) is not { } button)
            return;
        int price = upgrades.PriceOf(which), reached = upgrades.ReachedLevelOf(which);
        bool isAffordable = CoinsManager.Instance is { } coins && coins.HasCoins(price);
        // Coins go before a video: an offer drawn earlier stays unused once the player can pay.
        bool forVideo = !isAffordable && videos.IsOffered(which);
        // With downgradeFromLevelIndex at 10, the customize states begin at reached level 9.
        if (which != Upgrade.Earnings && reached >= upgrades.downgradeFromLevelIndex - 1)
            button.SetState(forVideo ? UpgradeButton.State.customizeForVideo : UpgradeButton.State.customizeForCoins,
                upgrades.useUpgradesPerLevel || upgrades.PaidLevelOf(which) < reached);
        else
            button.SetState(forVideo ? UpgradeButton.State.forVideo : UpgradeButton.State.forCoins);
        // Gray means that neither coins nor a video can get the next level.
        button.SetGray(!forVideo && !isAffordable);
        button.SetPrice(price);
    }

    void ShowPlain(UiText? text, Upgrade which)
    {
        if (text.OrNull() is { } label)
            label.Text = upgrades.ShownLevelOf(which).ToString(CultureInfo.InvariantCulture);
    }
}
