using Hurtle.Audio;
using Tumble.UI;

namespace Hurtle.Results;

/// <summary>The page's keys: which of them are there, and when they come.</summary>
public sealed partial class ResultScreenManager
{
    /// <summary>The keys that collect the coins, and that multiply them.</summary>
    public GuiRectAnim? getButtonAnim, videoButtonAnim;

    /// <summary>What confirms the coins that a video has added.</summary>
    public GuiRectAnim? videoAdRewardAnim;

    /// <summary>The collect key, which moves aside after a won run to make room for another one.</summary>
    public Transform? getButtonTransformDelta;

    /// <summary>Pictures behind the collect key; they can be made invisible from afar.</summary>
    public List<Image> resultPageGetButtonBgImage = [];

    Colour[]? resultPageGetButtonBgImageDefaultColors;

    static float KeyDelay(string remoteKey, float usual) => PomkPluginsBinding.isInReview ? 0 : RemoteValue.GetParameter(remoteKey, usual);

    IEnumerator RevealButtons()
    {
        if (RunProgress.CountsVariants)
            yield return FillNextLevel();
        else if (!skip)
            yield return Wait.Seconds(PanelPause);
        if (!showMultiplierWithDistance)
            ShowMultiplier();
        bool nextReplacesCollect = !RunProgress.CountsVariants && finishedLevel && Alive(nextLevel2Anim);
        float delay = RunProgress.CountsVariants && PomkPluginsBinding.isInReview
            ? MathF.Min(RemoteValue.GetParameter("_GAME_RESULT_COLLECT_DELAY", COLLECT_BUTTON_DELAY_DEFAULT), 0.5f)
            : nextReplacesCollect ? KeyDelay("_GAME_NEXT_LEVEL2_BUTTON_DELAY", 1) : KeyDelay("_GAME_RESULT_COLLECT_DELAY", COLLECT_BUTTON_DELAY_DEFAULT);
        if (!RunProgress.CountsVariants)
            delay = MathF.Max(delay, 0) + 0.1f;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (!RunProgress.CountsVariants && finishedLevel && !nextReplacesCollect && Alive(getButtonTransformDelta))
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
        if (needToAddResultCoinsForVideo)   // else a video has paid for it
            videoButtonAnim!.Show();
        Core.Audio?.Play("Panel_Show");
    }

    /// <summary>The page comes back from behind another board: no second reveal.</summary>
    void ShowButtonsAgain()
    {
        if (RunProgress.CountsVariants)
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
        new[] { multiplierContentAnim, videoButtonAnim, getButtonAnim, nextLevelAnim, nextLevel2Anim }.Hide();
        SfxManager.Instance?.StopTossingCoinsAudio();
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
        if (isClear || !GameRules.Now.RatesScene)
            return;
        getButtonAnim!.Transform.LocalScale = new Vector3(1.5f);
        videoButtonAnim!.Transform.LocalScale = new Vector3(0.9f);
        getButtonAnim.speed = 2;
    }
}
