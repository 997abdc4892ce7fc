using System.Globalization;
using Hurtle;

namespace UI.LevelSelect;

/// <summary>
/// Remembers which levels the player knows. When an update brings new ones, they have a badge until he has seen them in the list, and so has
/// the way there.
/// </summary>
public sealed class LevelSelectPanelBadge : SceneSingleton<LevelSelectPanelBadge>
{
    const string CountKey = "LevelSelectCount", DueKey = "LevelSelectBadge";

    /// <summary>Marks on the way to the list that say that there is something new.</summary>
    public List<SceneObject> badgeObjects = [];

    static IReadOnlyList<LevelSelectController.LevelSettings> Levels => LevelSelectController.Instance?.levelParameters ?? [];

    static string KeyOf(LevelSelectController.LevelSettings level) => "LevelWasInBuild_" + level.prefsID.ToString(CultureInfo.InvariantCulture);

    public bool CanShowBadge
    {
        get => Prefs.GetInt(DueKey) == 1;
        set => Prefs.SetInt(DueKey, value ? 1 : 0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        BoardManager.Instance?.OnBoardHide.Add(BoardHide);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardHide.Remove(BoardHide);

    /// <summary>Who starts for the first time knows all that there are.</summary>
    protected override void OnFirstFrame()
    {
        int known = Prefs.GetInt(CountKey), count = Levels.Count;
        if (known == 0)
            MarkAllKnown();
        else if (known < count)
            CanShowBadge = true;
        if (known < count)
            Prefs.SetInt(CountKey, count);
        badgeObjects.SetActive(CanShowBadge);
    }

    /// <summary>Whether the level at that place is new. False for a place that has no level.</summary>
    public bool CanShowLevelBadge(int index) => index >= 0 && index < Levels.Count && Prefs.GetInt(KeyOf(Levels[index])) == 0;

    void BoardHide(BoardManager.Board board)
    {
        if (board != BoardManager.Board.levelSelect)
            return;
        CanShowBadge = false;
        badgeObjects.SetActive(false);
        MarkAllKnown();
    }

    static void MarkAllKnown()
    {
        foreach (var level in Levels)
            Prefs.SetInt(KeyOf(level), 1);
    }
}
