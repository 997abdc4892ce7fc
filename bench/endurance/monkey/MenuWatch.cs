using Hurtle.Rewards;
using Hurtle.Screens;
using Hurtle.Services;
using Tumble.UI;

namespace Hurtle.Bench;

/// <summary>Now and then loads the menu anew: the same keys must be there, as grey as before, and cost the same.</summary>
sealed class MenuWatch(Faults faults, int seed)
{
    /// <summary>Frames after which nothing on the menu moves any more, loading included.</summary>
    const int Settles = 4 * 60;

    readonly Random chance = new(seed);
    List<string>? before;
    bool wasFree;
    int settled = -1;

    public int Compared { get; private set; }

    /// <summary>The monkey keeps his fingers off it.</summary>
    public bool WantsQuiet => Clock.Frame < settled;

    /// <summary>Nothing lies over it, and no run is on.</summary>
    static bool IsFree => !GameManager.inGameplay && !PageLayer.IsOpen && BoardManager.Instance?.CurrentBoardIs(BoardManager.Board.playMenu) == true
        && !MenuReader.IsCovered(BoardManager.Board.playMenu);

    /// <summary>Something on it is open that the back key would close, as loading does.</summary>
    static bool IsUnfolded => Find.All<BackButtonHandler>().Count > 0;

    public void Look()
    {
        bool isFree = IsFree;
        if (isFree && !wasFree && !WantsQuiet && chance.Next(3) > 0)
            settled = Clock.Frame + Settles;
        wasFree = isFree;
        if (Clock.Frame != settled)
            return;
        var keys = isFree && !IsUnfolded ? Read() : null;
        if (before is null || keys is null)
        {
            before = keys;
            if (keys is null)
                return;
            GameManager.Instance!.RestartLevel();
            settled = Clock.Frame + Settles;
            return;
        }
        Compared++;
        foreach (string key in before.Except(keys))
            faults.Add($"The menu had {key}; loaded anew it hasn't");
        foreach (string key in keys.Except(before))
            faults.Add($"The menu hadn't {key}; loaded anew it has");
        before = null;
    }

    static List<string> Read() =>
        [.. Find.All<Button>().Where(static key => KeyPlace.IsInReach(key) && !ComesAndGoes(key)).Select(static key => $"{PlaceOf(key)}{Look(key)}").Order()];

    /// <summary>Whether our other games are offered hangs on the network, and whether double earnings are, on the time for which they last.</summary>
    static bool ComesAndGoes(Button key) =>
        key.Object.InParents<SiblingOffer>() is not null || key.Object == DoubleEarningsManager.Instance?.buttonRectAnim?.Object;

    /// <summary>The wheel has one key while one waits for it, and another one for the free spin.</summary>
    static string PlaceOf(Button key) => (key.Object.InParents<FortuneUnlockTimer>()?.Object ?? key.Object).Path;

    /// <summary>A card that can't be paid is grey, or offered for a film, by chance.</summary>
    static string Look(Button key)
    {
        var card = key.Get<UpgradeButton>();
        bool canPay = card is null || CoinsManager.Instance!.HasCoins(card.price);
        return $"{(card is null ? "" : $" for {card.price}")}{(canPay && !key.IsInteractable ? ", grey" : "")}";
    }
}
