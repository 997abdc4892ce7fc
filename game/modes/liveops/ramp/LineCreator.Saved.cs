using Hurtle.Audio;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>The line between two runs: kept as a run starts, there again after a missed one.</summary>
public sealed partial class LineCreator
{
    const string LinesKey = "SavedLastLines", ClearKey = "ClearLinesValue";

    /// <summary>The kept line is to come back with the next tablet. It survives the reload of "Main".</summary>
    public static bool RevertLastLinesAndCreateIt { get; set; }

    /// <summary>The pieces of the line, with a "#" between them.</summary>
    public static string SavedLastLines { get => Prefs.GetString(LinesKey); private set => Prefs.SetString(LinesKey, value); }

    /// <summary>A line comes back only after a missed run, and the player may want an empty tablet each time.</summary>
    public bool clearLinesOnSucces = true;
    public Toggle? clearLinesToggle;

    /// <summary>A line to begin with: pieces below one object. It lies there for newcomers, or always.</summary>
    public SceneObject? tutorialRamp;
    public bool alwaysUseTutorialRamp;

    /// <summary>Called when the line of the last run is there again, as that run has missed.</summary>
    public AuthoredEvent cameBack = new();

    static bool ClearsLines => Prefs.GetInt(ClearKey) == 1;

    void ChooseTutorialRamp() => tutorialRamp.OrNull()?.SetActive(alwaysUseTutorialRamp || (LiveOpsManager.Instance is { } missions
        ? missions is { missionIndex: 0, variantIndex: 0 } : LevelSelectController.Instance is { CurrentSelectedLevelIndex: 0, CurrentVariantIndex: <= 0 }));

    public void RevertDefaultLines() => RevertDefaultLines(withSound: true);

    void RevertDefaultLines(bool withSound)
    {
        if (tutorialRamp.OrNull()?.AllInChildren<LinePart>(inactiveToo: true) is { Count: > 0 } lines)
        {
            lines.ForEach(static line => line.Settle());
            SavedLastLines = string.Join('#', lines.Select(static line => line.GetStringValue()));
            RevertLastLinesAndCreateIt = true;
            RevertLines();
        }
        if (withSound && Core.Audio?.Play("Button_Click") is { } click)
            click.Volume = 0.5f;
    }

    /// <summary>Draws the kept line. What can't be read ends it.</summary>
    /// <returns>Whether there is one.</returns>
    bool RevertLines()
    {
        if (clearLinesOnSucces && !RevertLastLinesAndCreateIt)
            return false;
        RevertLastLinesAndCreateIt = false;
        if (SavedLastLines.Length == 0)
            return false;
        string[] entries = SavedLastLines.Split('#');
        partIndex = 0;
        while (partIndex < Math.Min(entries.Length, Allowed) && lineParts[partIndex].SetStringValue(entries[partIndex]))
            lineParts[partIndex++].completed = true;
        for (int i = partIndex; i < Pieces; i++)
            PutAway(lineParts[i]);
        if (partIndex == 0)
            return false;
        SetKeys(true);
        GoOnFrom(lineParts[partIndex - 1]);
        SetPulseAnim(partIndex >= Allowed);
        return true;
    }

    public void SaveLines()
    {
        if (clearLinesOnSucces && ClearsLines)
            return;
        SavedLastLines = string.Join('#', lineParts.Where(static part => part.completed).Take(Allowed).Select(static part => part.GetStringValue()));
        RevertLastLinesAndCreateIt = true;
    }

    /// <summary>The player's choice: an empty tablet for each run.</summary>
    public void SetClearLines(bool on)
    {
        Prefs.SetInt(ClearKey, on ? 1 : 0);
        if (on)
            SavedLastLines = "";
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.buttonDown, pitch: on ? 1 : 0.925f);
    }
}
