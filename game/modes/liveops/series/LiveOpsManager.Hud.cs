using System.Globalization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Modes.LiveOps;

/// <summary>What the player sees of the mission between its start and its result.</summary>
public sealed partial class LiveOpsManager
{
    /// <summary>The variant, the vehicle's boost, the mission, its coins, and the parked cars that are wrecks; each may be missing.</summary>
    public UiText? missionLevelTitleTxt, boostTxt, missionTxt, rewardTxt, pointsTxt;

    /// <summary>Four groups of the HUD, which the sling shows and hides.</summary>
    public List<GuiRectAnim> normalModeGui = [], shotGui = [], pointsGui = [], skipGui = [];

    /// <summary>The first three groups stay away from these screens.</summary>
    public List<BoardManager.Board> hideGuiOnBoards = [];

    public SceneObject? outOfAmmoObject;

    /// <summary>Moves the view between the sling and its targets.</summary>
    public Scrollbar? cameraScrollbar;

    bool isGuiHidden;

    static ISling? Sling => Find.First<ISling>();

    void ShowMission()
    {
        if (Alive(boostTxt))
            boostTxt.Text = $"{LocalizeString.GetLocalize("boost", "BOOST")}: {Number(currentParameters.boostUpgrade)}";
        UpdateMissionsTxt();
        if (Alive(rewardTxt))
            rewardTxt.Text = Digits.Grouped(Pay(currentMissionIndex));
        if (Alive(missionLevelTitleTxt))
            missionLevelTitleTxt.Text = LocalizeString.GetStringFormat("level_id", "LEVEL: {0}", Number(variantIndex + 1));
        outOfAmmoObject.OrNull()?.SetActive(false);
    }

    /// <summary>The mission's number; with a sling, the shot's.</summary>
    public void UpdateMissionsTxt()
    {
        if (!Alive(missionTxt))
            return;
        missionTxt.Text = liveOpsType == LiveOpsEnumType.DrawMode
            ? LocalizeString.GetStringFormat("target_counter", "TARGET {0}/{1}", Number(missionIndex + 1), Number(missionsCount))
            : Sling is { } sling ? $"{Number(sling.currentCarIndex + 1)}/{Number(sling.carsCount)}" : "3/3";
    }

    public void SetNormalModeGui(bool show) => Set(normalModeGui, show);
    public void SetShotGui(bool show) => Set(shotGui, show);
    public void SetPointsGui(bool show) => Set(pointsGui, show);
    public void SetSkipGui(bool show) => Set(skipGui, show);

    static void Set(List<GuiRectAnim> group, bool show)
    {
        if (show)
            group.Show();
        else
            group.Hide();
    }

    void OnBoardShow(BoardManager.Board board)
    {
        bool hides = hideGuiOnBoards.Contains(board);
        if (!hides && !isGuiHidden)
            return;
        isGuiHidden = hides;
        Set(normalModeGui, !hides);
        Set(shotGui, !hides);
        Set(pointsGui, !hides);
    }

    static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
