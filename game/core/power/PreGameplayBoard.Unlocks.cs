using System.Globalization;
using Tumble.UI;

namespace Hurtle;

/// <summary>All keys but the first are locked on each level, until the player finds their crate there or watches a video.</summary>
public sealed partial class PreGameplayBoard : IVideoReward
{
    /// <summary>A key was unlocked; sends its index.</summary>
    public static event Action<int>? OnButtonUnlockEvent;

    public AuthoredEvent OnButtonUnlockedEvent = new();

    /// <summary>Marks on the keys that cost a video, by the keys' numbers.</summary>
    public List<SceneObject?> adBadges = [];

    /// <summary>A key that was unlocked by a video is chosen at once.</summary>
    public bool buttonActionOnRV;

    int buttonIndexToUnlock;

    static string UnlockKey(int index) =>
        string.Create(CultureInfo.InvariantCulture, $"h{index}l{LevelSelectController.CurrentLevelIndex}");

    public bool IsButtonUnlocked(int index) => IsUnlocked(index);

    /// <summary>On the selected level; the keys needn't be there.</summary>
    internal static bool IsUnlocked(int index) =>
        index == 0 || !DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) || PomkPluginsBinding.isInReview
        || Prefs.GetInt(UnlockKey(index)) == 1;

    /// <summary>Whether it looks unlocked: then a click chooses it.</summary>
    public bool IsButtonUnlockedVisually(int index) =>
        index == 0 || !DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) || BadgeOf(index) is not { ActiveSelf: true };

    SceneObject? BadgeOf(int index) => index < adBadges.Count ? adBadges[index].OrNull() : null;

    void HideBadgesOfUnlocked()
    {
        for (int i = 0; i < preGameplayButtonsSceneObjects.Count; i++)
            if (IsButtonUnlocked(i))
                BadgeOf(i)?.SetActive(false);
    }

    /// <param name="force">It was earned: no video.</param>
    public void UnlockButton(int index, bool force = false)
    {
        buttonIndexToUnlock = index;
        if (!force)
        {
            PomkPluginsBinding.Instance?.ShowVideo(PomkPluginsBinding.BonusType.specialHit);
            return;
        }
        UnlockedButtonCompleted();
        Run(ShowButtonCor(index));
    }

    public void UnlockedButtonCompleted()
    {
        Prefs.SetInt(UnlockKey(buttonIndexToUnlock), 1);
        BadgeOf(buttonIndexToUnlock)?.SetActive(false);
        KeepControlsHidden();
        OnButtonUnlockedEvent.Invoke();
        if (buttonActionOnRV)
            PreButtonAction(buttonIndexToUnlock);
        Events.Raise(OnButtonUnlockEvent, buttonIndexToUnlock);
    }

    public void UnlockedButtonFailedOrCanceled() => KeepControlsHidden();

    bool IVideoReward.Rewards(PomkPluginsBinding.BonusType bonus) => bonus == PomkPluginsBinding.BonusType.specialHit;
    void IVideoReward.GiveReward(PomkPluginsBinding.BonusType bonus) => UnlockedButtonCompleted();
    void IVideoReward.MissReward(PomkPluginsBinding.BonusType bonus) => UnlockedButtonFailedOrCanceled();

    /// <summary>
    /// Where the keys have taken the place of the menu's own controls: it brings these back after a video, in its own time. What it shares with other
    /// screens, such as the wheel, stays as it is.
    /// </summary>
    void KeepControlsHidden()
    {
        if (!isShown || BoardManager.Instance?.GetBoard(BoardManager.Board.playMenu) is not { } menu)
            return;
        menu.HideControls();
        Later(menu.HideControls, 0.25f);
        Later(menu.HideControls, 0.75f);
    }

    /// <summary>During a run: shows for a moment which key was won, at the longest until the run ends: its metres are told there.</summary>
    IEnumerator ShowButtonCor(int index)
    {
        if (index >= preGameplayButtonsGuiAnims.Count)
            yield break;
        var anim = preGameplayButtonsGuiAnims[index];
        if (anim.Get<Button>() is { } button)
            button.Enabled = false;
        anim.Show();
        newAvailableLabel.OrNull()?.Show();
        for (float goes = Clock.Real + 2.25f; Clock.Real < goes && !GameRun.Now.IsDecided;)
            yield return null;
        anim.Hide();
        newAvailableLabel.OrNull()?.Hide();
    }
}
