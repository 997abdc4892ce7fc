namespace Hurtle.Modes.Doctor;

/// <summary>Treatments of all spots that lie under the tool at once. One that was taken is kept while the tool is still near.</summary>
public abstract class AreaTreatment : MiniGameBase
{
    /// <summary>A spot is kept at so many times the distance at which it is taken.</summary>
    const float Keeps = 1.6f;

    protected readonly List<DoctorMiniGameTarget> currTargets = [];
    protected DoctorMiniGameTarget? lastTarget;

    protected abstract void ShowProgress();

    protected virtual void Take(DoctorMiniGameTarget spot) { }

    protected override void Tick()
    {
        if (!miniGameStarded)
            return;
        GoOn();
        for (int i = currTargets.Count - 1; i >= 0; i--)
            if (currTargets[i] is var spot && (spot.done || !spot.Object.ActiveInTree || DistanceTo(spot) > currRadius * Keeps))
                currTargets.RemoveAt(i);
        if (!isDuring)
            return;
        TakeNear();
        if (!allowTimeFlow || isEndGame)
            return;
        foreach (var spot in currTargets)
            if (spot.Treat(Clock.Delta / currActionTime))
                Finish(spot, spot.Spot);
        ShowProgress();
    }

    float DistanceTo(DoctorMiniGameTarget spot) => Distance(spot.Spot, tool.Transform.Position);

    /// <summary>In their order, each only if it is at least as near as the one before it.</summary>
    void TakeNear()
    {
        float nearest = float.MaxValue;
        foreach (var spot in allMiniGameTargets)
        {
            float distance = DistanceTo(spot);
            if (distance >= currRadius || distance > nearest || spot.done || currTargets.Contains(spot) || !spot.Object.ActiveInTree)
                continue;
            nearest = distance;
            currTargets.Add(spot);
            allowTimeFlow = true;
            lastTarget = spot;
            Take(spot);
        }
    }

    /// <summary>The ring shows what is under the tool.</summary>
    protected float ShowUnderTool()
    {
        float part = CalculateProgress(currTargets);
        ShowRing(part);
        return part;
    }

    /// <summary>The ring shows the whole group to which the last spot belongs.</summary>
    protected void ShowGroup()
    {
        if (lastTarget is not null)
            ShowRing(CalculateProgress(lastTarget.neigborTargets));
    }

    // For a scene's events: what mended spots will show, beforehand, and the hints at those that aren't

    public void ShowMask() => ShowMasks(true);
    public void HideMask() => ShowMasks(false);

    public void DisableTargets()
    {
        GetGameTargets();
        HideMask();
    }

    void ShowMasks(bool state)
    {
        foreach (var spot in allMiniGameTargets)
            spot.objectsToEnable.SetActive(state);
    }

    /// <summary>Shows all hints or none, as chance has it.</summary>
    public void ToggleMarker()
    {
        bool state = Dice.Real() < 0.5f;
        foreach (var spot in allMiniGameTargets)
            spot.marker.OrNull()?.SetActive(state);
    }
}

/// <summary>A treatment that polishes marks off.</summary>
public sealed class DoctorMGRemoveMark : AreaTreatment
{
    protected override void ShowProgress() => ShowGroup();
}
