using Hurtle.Modes.LiveOps;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// Things between the sling and its targets, below this object in the order in which they come: one more after each mission that was won, two
/// less after one that was lost. So nobody wins for ever, however steady his hand; and who goes on losing finds fewer cars to wreck.
/// </summary>
public sealed class InTheWay : Component
{
    const string Key = "slingInTheWay";

    /// <summary>Steps that a win adds and a loss takes. Below 0 wins count as much as losses: else they would be easy for long.</summary>
    const int More = 1, Less = 2;

    /// <summary>The least, after three losses in a row: here cars are spared.</summary>
    const int Least = -6;

    /// <summary>So many missions can be won before the first thing comes.</summary>
    public int free = 1;

    /// <summary>Parked cars that aren't there for who has lost three times in a row.</summary>
    public List<SceneObject> spared = [];

    static int Steps { get => Prefs.GetInt(Key); set => Prefs.SetInt(Key, Math.Max(value, Least)); }

    protected override void OnCreated()
    {
        for (int i = 0; i < Object.Children.Count; i++)
            Object.Children[i].SetActive(i < Steps - free);
        spared.SetActive(Steps > Least);
        LiveOpsManager.Instance?.LevelWin.Add(NoteWin);
    }

    protected override void OnDestroyed() => LiveOpsManager.Instance?.LevelWin.Remove(NoteWin);

    /// <summary>No further than one beyond the last: a loss is to be felt at once.</summary>
    void NoteWin() => Steps = Math.Min(Steps + (Steps < 0 ? Less : More), free + Object.Children.Count + 1);

    internal static void NoteLoss() => Steps -= Less;
}
