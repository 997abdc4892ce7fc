/*
 * Shares the play menu between the drawing tablet and the upgrades, and picks what shows by how
 * many runs were made. ConnectMenu hides the groups and listens to the board manager; OnBoardShow
 * then chooses among them, ShowTabletButton swaps the two sides, and DisconnectMenu ends the
 * listening. With an empty tabletAnim only the clear-lines toggle is connected.
 */
using Hurtle.Screens;

namespace Hurtle.Modes.LiveOps;

/// <summary>In games whose levels all have a drawn ramp, the tablet shares the play menu with the upgrades: one of them is there.</summary>
public sealed partial class LineCreator
{
    /// <summary>The tablet, the upgrades in its place, the key that changes them and its titles, and two hints.</summary>
    public List<GuiRectAnim> tabletAnim = [], tabletUpgradeAnim = [], tabletButtonAnim = [], tabletButtonTitlesAnim = [], tabletTutorialAnim = [], tabletTutorialAnim2 = [];

    /// <summary>
    /// Keeps its value while the board is hidden, so that OnBoardShow can bring the tablet back to
    /// the front.
    /// </summary>
    bool tabletIsShown;

    List<GuiRectAnim>[] BesideTablet => [tabletUpgradeAnim, tabletButtonAnim, tabletButtonTitlesAnim, tabletTutorialAnim, tabletTutorialAnim2];

    void ConnectMenu()
    {
        if (Alive(clearLinesToggle))
        {
            // The saved choice goes in before the handler is added, as SetClearLines plays a sound
            // and, if on, erases the kept line.
            clearLinesToggle.SetQuietly(ClearsLines);
            clearLinesToggle.changed.Add(SetClearLines);
        }
        if (tabletAnim.Count == 0)
            return;
        tabletAnim.HideImmediately();
        foreach (var group in BesideTablet)
        {
            foreach (var anim in group)
                anim.disableObjectOnHide = true;
            group.HideImmediately();
        }
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        BoardManager.Instance?.OnBoardHide.Add(OnBoardHide);
    }

    void DisconnectMenu()
    {
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(OnBoardHide);
        StopWaitingForUpgrade();
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.playMenu)
            return;
        // After 0 runs only the titles show; after 1 the upgrades and the second hint; from 2 on
        // the upgrades, the key and the titles.
        int runs = GameManager.Instance?.AttemptsCounter ?? 0;
        tabletAnim.Hide();
        Show(tabletUpgradeAnim, runs > 0);
        Show(tabletButtonAnim, runs > 1);
        Show(tabletButtonTitlesAnim, runs != 1);
        tabletTutorialAnim.Hide();
        Show(tabletTutorialAnim2, runs == 1);
        if (runs == 1)
        {
            UpgradeButton.OnButtonActionEvent += OnUpgradePressed;
            UpgradeButton.OnPlayDontEnoughCoinsAnimEvent += OnUpgradePressed;
        }
        if (tabletIsShown)
            ShowTabletButton();
    }

    void OnBoardHide(BoardManager.Board board)
    {
        if (board != BoardManager.Board.playMenu)
            return;
        tabletAnim.Hide();
        foreach (var group in BesideTablet)
            group.Hide();
    }

    void OnUpgradePressed(UpgradeButton.UpgradeButtonTypeEnum type)
    {
        StopWaitingForUpgrade();
        tabletTutorialAnim2.Hide();
        tabletButtonTitlesAnim.Show();
    }

    void StopWaitingForUpgrade()
    {
        // Removing a handler that isn't there does nothing, so DisconnectMenu can call this
        // whether or not a press was awaited.
        UpgradeButton.OnButtonActionEvent -= OnUpgradePressed;
        UpgradeButton.OnPlayDontEnoughCoinsAnimEvent -= OnUpgradePressed;
    }

    /// <summary>Changes between the tablet and the upgrades.</summary>
    public void ShowTabletButton()
    {
        Core.Audio?.Play("Button_Click");
        // The key stands only beside the upgrades, so its first element tells which side is in
        // front: shown leads to the tablet, hidden or an empty list to the upgrades.
        tabletIsShown = tabletButtonAnim is [{ show: true }, ..];
        Show(tabletAnim, tabletIsShown);
        Show(tabletUpgradeAnim, !tabletIsShown);
        Show(tabletButtonAnim, !tabletIsShown);
        Show(tabletButtonTitlesAnim, !tabletIsShown);
        tabletTutorialAnim.Hide();
        tabletTutorialAnim2.Hide();
    }

    static void Show(List<GuiRectAnim> group, bool shown)
    {
        if (shown)
            group.Show();
        else
            group.Hide();
    }
}
