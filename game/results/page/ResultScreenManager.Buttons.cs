using Tumble.UI;

namespace Hurtle;

/// <summary>The page's keys. Each pays the run once and leads to the next one; the first that is pressed counts.</summary>
public sealed partial class ResultScreenManager
{
    /// <summary>Collects, and multiplies.</summary>
    public GuiRectAnim? getButtonAnim, videoButtonAnim;

    /// <summary>Confirms what a video has added.</summary>
    public GuiRectAnim? videoAdRewardAnim;

    /// <summary>Moves aside after a won run, to make room for another key.</summary>
    public Transform? getButtonTransformDelta;

    /// <summary>Behind the collect key; can be made invisible from afar.</summary>
    public List<Image> resultPageGetButtonBgImage = [];

    Colour[]? resultPageGetButtonBgImageDefaultColors;
    bool isAnswered, isMultiplying, needToAddResultCoins = true, needToAddResultCoinsForVideo = true, needToIncreaseCurrentLevelIndex = true;

    static float KeyDelay(string remoteKey, float usual) => PomkPluginsBinding.isInReview ? 0 : RemoteValue.GetParameter(remoteKey, usual);

    IEnumerator RevealButtons()
    {
        if (useNextLevelProgressAnim)
            yield return FillNextLevel();
        else if (!skip)
            yield return Wait.Seconds(PanelPause);
        if (!showMultiplierWithDistance)
            ShowMultiplier();
        bool nextReplacesCollect = !useNextLevelProgressAnim && finishedLevel && Alive(nextLevel2Anim);
        float delay = useNextLevelProgressAnim && PomkPluginsBinding.isInReview
            ? MathF.Min(RemoteValue.GetParameter("_GAME_RESULT_COLLECT_DELAY", COLLECT_BUTTON_DELAY_DEFAULT), 0.5f)
            : nextReplacesCollect ? KeyDelay("_GAME_NEXT_LEVEL2_BUTTON_DELAY", 1) : KeyDelay("_GAME_RESULT_COLLECT_DELAY", COLLECT_BUTTON_DELAY_DEFAULT);
        if (!useNextLevelProgressAnim)
            delay = MathF.Max(delay, 0) + 0.1f;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (!useNextLevelProgressAnim && finishedLevel && !nextReplacesCollect && Alive(getButtonTransformDelta))
            getButtonTransformDelta.LocalPosition = new Vector3(-275, 0, 0);
        ShowLeavingKey(nextReplacesCollect);
        if (nextReplacesCollect)
            Core.Audio?.Play("Panel_Show");
    }

    void ShowLeavingKey(bool nextReplacesCollect)
    {
        if (nextReplacesCollect)
            getButtonAnim!.Hide();
        else
            nextLevel2Anim.OrNull()?.Hide();
        (nextReplacesCollect ? nextLevel2Anim : getButtonAnim)!.Show();
    }

    void ShowMultiplier()
    {
        multiplierContentAnim.OrNull()?.Show();
        videoButtonAnim!.Show();
        Core.Audio?.Play("Panel_Show");
    }

    /// <summary>The page comes back from behind another board: no second reveal.</summary>
    void ShowButtonsAgain()
    {
        if (useNextLevelProgressAnim)
        {
            nextLevelAnim.OrNull()?.Show();
            getButtonAnim!.Show();
        }
        else
        {
            nextLevelAnim.OrNull()?.Hide();
            ShowLeavingKey(finishedLevel && Alive(nextLevel2Anim));
        }
        ShowMultiplier();
        videoAdRewardAnim!.Hide();
    }

    void HideResultPage()
    {
        boardAnimation?.Stop();
        foreach (var anim in new[] { multiplierContentAnim, videoButtonAnim, getButtonAnim, nextLevelAnim, nextLevel2Anim })
            anim.OrNull()?.Hide();
        SfxManager.Instance?.StopTossingCoinsAudio();
    }

    /// <summary>False once another key was pressed: the run is paid, or about to be.</summary>
    bool MayAnswer()
    {
        if (isAnswered)
            return false;
        Core.Audio?.Play("Button_Click");
        return isAnswered = true;
    }

    /// <summary>The collect key.</summary>
    public void ButtonGet()
    {
        if (!MayAnswer())
            return;
        AddResultCoins(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        CoinFlight.From(getButtonAnim!.Transform);
        LeaveResult();
    }

    /// <summary>The multiplier key: stops the needle, and pays as many times as it says.</summary>
    public void ButtonVideoAd()
    {
        if (!MayAnswer())
            return;
        boardAnimation?.Stop();
        if (multiplierIndicator.OrNull() is not { MultiplierTypeID: > 0 } needle)
        {
            ButtonVideoAdAction();
            return;
        }
        needle.StopCounter(playIndexAnim: true);
        currentVideoMultiplier = needle.GetCurrentMultiplier();
        ShowVideoReward();
        isMultiplying = true;
        Later(ButtonVideoAdAction, 0.625f);
    }

    void ButtonVideoAdAction()
    {
        isMultiplying = false;
        AddCoinsForVideo(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        CoinFlight.From(videoButtonAnim!.Transform);
        LeaveResult();
    }

    void LeaveResult()
    {
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        AdvanceAfterWin();
        GameManager.Instance?.RestartLevel();
    }

    /// <summary>Who closes the window on the page has collected, or gets what the needle has just promised him.</summary>
    protected override void OnAppQuit()
    {
        if (!isCounted || isAnswered && !isMultiplying)
            return;
        if (isMultiplying)
            AddCoinsForVideo(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        else
            AddResultCoins(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        AdvanceAfterWin();
    }

    void AdvanceAfterWin()
    {
        if (finishedLevel && !useNextLevelProgressAnim)
            Advance();
    }

    public void ButtonNextLevel() => LoadNextLevel();

    /// <summary>Takes the multiplied payout too, and goes on whatever the outcome was.</summary>
    public void LoadNextLevel()
    {
        if (!MayAnswer())
            return;
        AddCoinsForVideo(EventManager.EventType.RESULT_GET, withCoinsAnim: false);
        Advance();
        GameManager.Instance?.PrepareRateMeOrInterstitial();
        GameManager.Instance?.RestartLevel();
    }

    public void ButtonNextLevelForVideoSuccess() => LoadNextLevel();

    void Advance()
    {
        if (!needToIncreaseCurrentLevelIndex || LevelSelectController.Instance is not { } levels)
            return;
        needToIncreaseCurrentLevelIndex = false;
        levels.SetCurrentLevel(levels.CurrentSelectedLevelIndex + 1);
    }

    public void AddResultCoins(EventManager.EventType eventType, bool withCoinsAnim) =>
        Pay(ref needToAddResultCoins, eventType, Total, 1, withCoinsAnim);

    public void AddCoinsForVideo(EventManager.EventType eventType, bool withCoinsAnim) =>
        Pay(ref needToAddResultCoinsForVideo, eventType, totalVideoReward, currentVideoMultiplier, withCoinsAnim);

    static void Pay(ref bool isDue, EventManager.EventType eventType, int coins, int multiplier, bool withCoinsAnim)
    {
        if (!isDue)
            return;
        isDue = false;
        CoinsManager.Instance?.AddCoins(coins, forceSave: true, withCoinsAnim);
        EventManager.LogGetCoinsEvent(eventType, coins, multiplier);
    }

    /// <summary>A video was watched for the page: its sum comes on top, and the run can still be collected.</summary>
    public void AddVideoReward()
    {
        if (Alive(multiplierIndicator))
        {
            multiplierIndicator.StopCounter(playIndexAnim: true);
            multiplierIndicator.DisableInputBlockers();
        }
        multiplierContentAnim.OrNull()?.Show();
        videoButtonAnim!.Hide();
        AddCoinsForVideo(EventManager.EventType.RESULT_MULTIPLIER, withCoinsAnim: true);
    }

    public void VideoAdCancelOrFail()
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.resultPage })
        {
            multiplierContentAnim.OrNull()?.Show();
            videoButtonAnim!.Show();
        }
        multiplierIndicator.OrNull()?.StartCounter(isContinueAfterVideoFail: true);
    }

    /// <summary>A remote value can take the collect key's face away, so that the multiplier stands out.</summary>
    public void UpdateGetButtonBg()
    {
        if (resultPageGetButtonBgImage.Count == 0)
            return;
        resultPageGetButtonBgImageDefaultColors ??= [.. resultPageGetButtonBgImage.Select(image => image.OrNull()?.colour ?? Colour.White)];
        bool isClear = !PomkPluginsBinding.isInReview && RemoteValue.GetParameter("_GAME_END_USE_TRANSPARENT_GET_BUTTON", false);
        for (int i = 0; i < resultPageGetButtonBgImage.Count; i++)
            if (Alive(resultPageGetButtonBgImage[i]))
                resultPageGetButtonBgImage[i].colour = isClear ? Colour.White.WithAlpha(0) : resultPageGetButtonBgImageDefaultColors[i];
        if (isClear || !BuildRules.RatesScene.HasThis)
            return;
        getButtonAnim!.Transform.LocalScale = new Vector3(1.5f);
        videoButtonAnim!.Transform.LocalScale = new Vector3(0.9f);
        getButtonAnim.speed = 2;
    }
}
