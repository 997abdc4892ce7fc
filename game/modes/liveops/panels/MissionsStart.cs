using System.Globalization;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>Says before a run what the level is about: at length until the player has read it once, then in short.</summary>
public sealed class MissionsStart : Component
{
    /// <summary>Seconds of game time after which it comes.</summary>
    const float Pause = 0.3f;

    /// <summary>What is shown for each level, in the order of the levels: in short, and for who reads it the first time.</summary>
    public List<SceneObject?> missions = [];
    public List<GuiImageAnim?> firstTimeMission = [];

    Graphic? background;

    static int Level => LevelSelectController.CurrentLevelIndex;
    static string KeyOf(int level) => "mission_panel_first_time" + level.ToString(CultureInfo.InvariantCulture);

    protected override void OnCreated() => background = Get<Graphic>();
    protected override void OnEnabled() => Show();

    public void Show()
    {
        StopAll();
        HideAll();
        Run(ShowCurrent());
    }

    IEnumerator ShowCurrent()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Seconds(Pause);
        while (GameTutorial.IsSecondTutorialEnabled || SimpleTutorial.isTutorial2)
            yield return Wait.EndOfFrame;
        if (GameManager.Instance is not { AttemptsEndCounter: > 0 })
            yield break;
        if (firstTimeMission.ElementAtOrDefault(Level).OrNull() is { } introduction && Prefs.GetInt(KeyOf(Level)) == 0)
        {
            introduction.Object.SetActive(true);
            introduction.Show();
            yield break;
        }
        missions.ElementAtOrDefault(Level).OrNull()?.SetActive(true);
        if (Alive(background))
            background.Enabled = Level < missions.Count;
    }

    void HideAll()
    {
        foreach (var panel in missions)
            panel.OrNull()?.SetActive(false);
        foreach (var introduction in firstTimeMission)
            introduction.OrNull()?.Object.SetActive(false);
        if (Alive(background))
            background.Enabled = false;
    }

    /// <summary>The player has read it, for all levels whose introduction is the same. Whoever calls this shows the short form next.</summary>
    public void Confirm()
    {
        var read = firstTimeMission.ElementAtOrDefault(Level);
        for (int level = 0; level < firstTimeMission.Count; level++)
            if (level == Level || firstTimeMission[level] == read)
                Prefs.SetInt(KeyOf(level), 5);
    }
}
