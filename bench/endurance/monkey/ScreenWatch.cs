using Hurtle.Services;
using Tumble.Audio;
using Tumble.UI;

namespace Hurtle.Bench;

/// <summary>No screen stays slow or silent, and none holds the player for ever.</summary>
sealed class ScreenWatch
{
    /// <summary>Game frames without a new run or screen after which the monkey is stuck: three minutes. And those that a new screen has to find its speed.</summary>
    const int Patience = 3 * 60 * 60, Settles = 2 * 60;

    readonly Faults faults;
    readonly WalletWatch wallet;
    int lastChange;

    public ScreenWatch(Faults faults, WalletWatch wallet)
    {
        (this.faults, this.wallet) = (faults, wallet);
        Report.Written += (what, _) =>
        {
            if (what is "RESULT_GET" or "LIVE_OPS_RESULT_GET" or "Board" or "OnGameplayStart" or "Payout")
                lastChange = Clock.Frame;
        };
    }

    static BoardManager.Board? Board => BoardManager.Instance?.CurrentBoard;

    /// <summary>Speed and volume of a screen: a film has them to itself, and live-ops menus and runs hurry until the coins are counted.</summary>
    (float Speed, float Volume) Usual => Board switch
    {
        BoardManager.Board.waitForPM => (0, 0),
        _ => (!wallet.IsCounted && (GameManager.liveOps || GameRules.Now.AlwaysLiveOpsScreens) ? GameManager.LiveOpsTimeScale : 1, 1),
    };

    public void Look()
    {
        if (Clock.Frame == lastChange + Settles && !GameManager.inGameplay && !PageLayer.IsOpen && !BackButtonHandler.IsWaitingScreen && (Clock.Scale, AudioListener.Volume) != Usual)
            faults.Add($"{Board} is shown at speed {Clock.Scale} and volume {AudioListener.Volume}");
        if (Clock.Frame - lastChange <= Patience)
            return;
        faults.Add($"Stuck on {Board}, where {EventSystem.UiAt(AutoPlayer.Thumb)?.Path ?? "nothing"} lies under the thumb");
        GameManager.Instance?.RestartLevel();
        lastChange = Clock.Frame;
    }
}
