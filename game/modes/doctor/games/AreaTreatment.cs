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
        base.Tick();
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
}

/// <summary>Picks out what sticks in him.</summary>
public sealed class DoctorMGPicking : AreaTreatment
{
    protected override void Take(DoctorMiniGameTarget spot) => spot.BeginAnimations(currActionTime);

    protected override void ShowProgress()
    {
        Progress = CalculateProgress(currTargets);
        ShowRing(Progress);
    }
}

/// <summary>Polishes marks off. The ring shows the whole mark to which the last spot belongs.</summary>
public sealed class DoctorMGRemoveMark : AreaTreatment
{
    protected override void ShowProgress()
    {
        if (lastTarget is not null)
            ShowRing(CalculateProgress(lastTarget.neigborTargets));
    }
}
