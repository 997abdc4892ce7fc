using System.Globalization;
using Talvori.UI;
using Tumble.UI;

namespace Hurtle.Results;

/// <summary>A certificate with a mark for each pass through all levels; the last one is stamped before the player's eyes.</summary>
public sealed class ResultPageCertyficat : Component
{
    /// <summary>The marks on the certificate, one for each pass, and the stamp that makes them.</summary>
    public List<Graphic> checkmarks = [];
    public List<AnimatedObject> stempelAnim = [];

    /// <summary>What goes when the certificate comes.</summary>
    public SceneObject? toDisable;

    public SceneObject container = null!;

    /// <summary>The text that says which pass it was.</summary>
    public Label? round;

    protected override void OnCreated()
    {
        foreach (var stamp in stempelAnim)
            stamp.Object.SetActive(false);
        foreach (var mark in checkmarks)
            mark.Object.SetActive(false);
        if (LevelSelectController.Instance is { TotalLoopCount: > 0 and var passes })
            ShowStempel(passes - 1);
    }

    /// <param name="id">The pass, from 0. Beyond the last mark nothing happens.</param>
    public void ShowStempel(int id) => Run(StempelCoro(id));

    IEnumerator StempelCoro(int id)
    {
        if (id >= checkmarks.Count)
            yield break;
        container.SetActive(true);
        round.OrNull()?.SetParameter(0, (id + 1).ToString(CultureInfo.InvariantCulture));
        for (int i = 0; i < checkmarks.Count; i++)
        {
            stempelAnim[i].Object.SetActive(false);
            checkmarks[i].Object.SetActive(i < id);
        }
        yield return Wait.Seconds(0.3f);
        toDisable.OrNull()?.SetActive(false);
        yield return Wait.Seconds(0.2f);
        stempelAnim[id].Object.SetActive(true);
        checkmarks[id].Object.SetActive(true);
        checkmarks[id].Enabled = false;   // under the stamp
        yield return Wait.Seconds(1.5f);
        checkmarks[id].Enabled = true;
    }
}
