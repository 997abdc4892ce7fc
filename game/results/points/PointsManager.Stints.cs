using Hurtle.Audio;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>Time in the air, or time drifting: a stint earns points by the second, counted up on a panel of its own.</summary>
public sealed partial class PointsManager
{
    /// <summary>The panel counts air time; else drifting.</summary>
    public bool useAirTimeInsteadDrift = true;

    /// <summary>Points above which a stint shows and pays.</summary>
    public float driftPointsThreshold = 10;

    /// <summary>Points for each second of a drift.</summary>
    public float driftPointsMultiuplier = 4;

    public GuiRectAnim? driftNotificationAnim;
    public UiText? driftNotificationTxtLabel, driftNotificationTxtValue;

    int shownStint = -1;
    bool drifting;
    float currentDriftPoints, totalDriftPoints;

    PointsType StintType => useAirTimeInsteadDrift ? PointsType.airTime : PointsType.drift;

    public void StartAddAirTimePoints()
    {
        if (useAirTimeInsteadDrift && IsEnabled(PointsType.airTime))
            StartStint();
    }

    /// <summary>In each frame in which the vehicle drifts.</summary>
    public void AddDriftPoints()
    {
        if (!useAirTimeInsteadDrift && !IsOnLiveOps)
            StartStint();
    }

    public void StopAirTimePoints() => EndStint(PointsType.airTime);

    /// <summary>In each frame in which it doesn't.</summary>
    public void CancelDrift() => EndStint(PointsType.drift);

    /// <summary>The run is over, and is about to be counted: what is in the air or drifts still is paid for that.</summary>
    public void StopStint() => EndStint(StintType);

    void StartStint()
    {
        if (!Enabled || drifting)
            return;
        drifting = true;
        CancelLater(nameof(HideDriftNotification));
    }

    void CountStint()
    {
        if (!drifting)
            return;
        currentDriftPoints += Clock.Delta * driftPointsMultiuplier;
        if (currentDriftPoints <= driftPointsThreshold)
            return;
        ShowStintPanel();
        int coins = Rounding.ToInt(currentDriftPoints * FactorOf(StintType));
        if (coins == shownStint || !Alive(driftNotificationTxtValue))
            return;
        shownStint = coins;
        driftNotificationTxtValue.Text = Digits.Grouped(coins);
    }

    /// <summary>Coins that <see cref="StopStint"/> would pay now.</summary>
    public int OpenStint => drifting ? Rounding.ToInt(TotalWith(StintType)) : 0;

    float TotalWith(PointsType paidAs) => totalDriftPoints + (currentDriftPoints > driftPointsThreshold ? currentDriftPoints * FactorOf(paidAs) : 0);

    /// <summary>Each stop pays the total of all stints so far: a run that stays in the air again and again earns more and more.</summary>
    void EndStint(PointsType paidAs)
    {
        if (!drifting)
            return;
        drifting = false;
        totalDriftPoints = TotalWith(paidAs);
        currentDriftPoints = 0;
        CancelLater(nameof(HideDriftNotification));
        Later(HideDriftNotification, 1);
        GameRun.Now.Earn(Rounding.ToInt(totalDriftPoints));
    }

    void ShowStintPanel()
    {
        if (!Alive(driftNotificationAnim) || driftNotificationAnim.show || !IsEnabled(StintType))
            return;
        if (Alive(driftNotificationTxtLabel))
            driftNotificationTxtLabel.Text = LabelOf(StintType);
        if (Alive(driftNotificationTxtValue))
            driftNotificationTxtValue.Text = "";
        shownStint = -1;
        driftNotificationAnim.Show();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsShow);
    }

    public void HideDriftNotification()
    {
        if (!Alive(driftNotificationAnim) || !driftNotificationAnim.show)
            return;
        driftNotificationAnim.Hide();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsHide);
    }
}
