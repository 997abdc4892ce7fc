using Hurtle.Screens;
using Talvori.UI;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.LiveOps;

/// <summary>After a mission: what it pays, and what the next one will.</summary>
public sealed class LiveOpsResultScreenController : LiveOpsPage<LiveOpsResultScreenController>
{
    static int lastFailTitleIndex = -1;

    /// <summary>Keys of titles for who has lost, in games where a lost run comes here too.</summary>
    public List<string> failGameTitleKeys = ["almost", "not bad", "try again", "so close", "nice try", "keep shooting"];

    /// <summary>The title, the two parts of the coins, and those of the next mission.</summary>
    public UiText? congratulationsText, rewardTxt, bonusTxt, nextRewardTxt;

    /// <summary>Shown while a mission is left, and shown after the last one.</summary>
    public SceneObject? nextRewardSceneObject, missionsCompletedSceneObject;

    /// <summary>Signs over the title: for one mission, and for the whole series.</summary>
    public SceneObject? missionBadge, seriesBadge;

    /// <summary>Texts after the last mission: how many they were, and which series comes next.</summary>
    public Label? missionsCompletedTxt, nextSeriesTxt;

    /// <summary>With the page after a win; and after a loss, where that comes here too.</summary>
    public List<SceneObject> victoryObjects = [], gameOverObject = [];

    static LiveOpsManager? Missions => LiveOpsManager.Instance;

    static bool IsLost => GameRules.Now.AlwaysLiveOpsScreens && Missions is not { win: true };

    /// <summary>Real seconds from the end of the mission to this page, after a win and after a loss.</summary>
    public float pauseAfterWin = 1.5f, pauseAfterLoss = 1.5f;

    /// <summary>What already stands over the winner before the page comes, and the real seconds from the win to it.</summary>
    public List<SceneObject> earlyTitle = [];
    public float earlyTitleAfter = 0.8f;

    protected override float Pause => IsLost ? pauseAfterLoss : pauseAfterWin;
    protected override bool IsCheered => !IsLost;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Missions?.LevelWin.Add(Cheer);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Missions?.LevelWin.Remove(Cheer);
    }

    /// <summary>Up to the page, and over it.</summary>
    void Cheer()
    {
        confetti.OrNull()?.Show(pauseAfterWin + Confetti);
        if (earlyTitle.Count > 0)
            Run(ShowTitle());
    }

    IEnumerator ShowTitle()
    {
        yield return Wait.RealSeconds(earlyTitleAfter);
        if (!showBoardAnimOnlyOnce)
            yield break;   // the page is there
        WriteWinTitle();
        earlyTitle.SetActive(true);
    }

    void WriteWinTitle()
    {
        bool isLast = Missions is { allMissionsDone: true };
        missionBadge.OrNull()?.SetActive(!isLast);
        seriesBadge.OrNull()?.SetActive(isLast);
        Write(congratulationsText, LocalizeString.Upper(isLast
            ? LocalizeString.GetLocalize("all_missions_done", "All missions done!") : LocalizeString.GetLocalize("mission_completed", "Mission completed!")));
    }

    protected override void ShowKeys()
    {
        base.ShowKeys();
        victoryObjects.SetActive(!IsLost);
        gameOverObject.SetActive(IsLost);
    }

    protected override void HideKeys()
    {
        base.HideKeys();
        victoryObjects.SetActive(false);
        gameOverObject.SetActive(false);
    }

    protected override void Count()
    {
        totalReward = Missions?.currentParameters.rewardValue ?? 0;
        if (IsLost)
            totalReward = Rounding.ToInt(totalReward * 0.33333f);
        totalBonus = Rounding.ToInt((Upgrades.Current?.CoinsMultiplier ?? 0) * totalReward);
    }

    protected override void Fill()
    {
        if (IsLost)
            Missions?.EndLost();
        if (GameRules.Now.AlwaysLiveOpsScreens)
            ShowVideoReward(Dice.Whole(4, 7));
        Write(rewardTxt, Digits.Grouped(totalReward));
        Write(bonusTxt, Digits.Grouped(totalBonus));
        int next = (Missions?.currentMissionIndex ?? 0) + (IsLost ? 0 : 1);   // who has lost plays the same one again
        bool isLast = Missions is not { } missions || next >= missions.missionsCount;
        if (isLast)
            RateMeController.Instance?.TryForceRateMeOnNextAttempt();
        missionsCompletedSceneObject.OrNull()?.SetActive(isLast);
        nextRewardSceneObject.OrNull()?.SetActive(!isLast);
        missionsCompletedTxt.OrNull()?.SetParameter(0, Digits.Grouped(Missions?.missionsCount ?? 0));
        // Where all is missions, each series has a level of its own, which is selected by now.
        int series = GameRules.Now.AlwaysLiveOpsScreens ? LevelSelectController.CurrentLevelIndex : Missions?.variantIndex ?? 0;
        nextSeriesTxt.OrNull()?.SetParameter(0, Digits.Grouped(series + 1));
        if (!isLast)
            Write(nextRewardTxt, Digits.Grouped(Missions!.Pay(next)));
        if (IsLost)
            Write(congratulationsText, FailTitle());
        else
            WriteWinTitle();
    }

    /// <summary>Never the same twice in a row.</summary>
    string FailTitle()
    {
        if (failGameTitleKeys.Count == 0)
            return "";
        int next = Dice.Whole(0, failGameTitleKeys.Count);
        while (next == lastFailTitleIndex && failGameTitleKeys.Count > 1)
            next = Dice.Whole(0, failGameTitleKeys.Count);
        lastFailTitleIndex = next;
        string title = failGameTitleKeys[next];
        return LocalizeString.Upper(LocalizeString.GetLocalize("lost_" + title.Replace(' ', '_'), title));
    }

    protected override void GoOn()
    {
        if (Missions is { allMissionsDone: true } missions && GameManager.liveOps)
            missions.DisableLiveOps();
        else
            GameManager.Instance?.RestartLevel();
    }

    internal static void Reset() => lastFailTitleIndex = -1;
}
