using System.Globalization;
using Hurtle.Audio;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>
/// Flips, speed and distances pay at once, and are announced one after another. The same thing again, while it is still on show, raises its
/// factor in place of a new note.
/// </summary>
public sealed partial class PointsManager
{
    /// <summary>What was earned, and for how many coins.</summary>
    public readonly record struct PointsNotification(PointsType pointsType, int txtVal);

    const float SpeedUpFactor = 4.5f;

    // A note stays for this long, and less if others wait.
    const float ShownSeconds = 2, HurriedSeconds = 1, SecondsLessForEachWaiting = 0.66f, Pause = 0.25f;

    static readonly List<PointsType> notSkippablePointsTypes = [PointsType.totalDistance];

    public GuiRectAnim? notificationAnim;
    public UiText? notificationTxtLabel, notificationTxtValue;

    /// <summary>How the factor stands behind a stunt that came again.</summary>
    public string multiplierFormat = " x{0}";

    readonly Queue<PointsNotification> pointsNotificationQueue = [];
    float notificationAnimSpeed;
    int currentPointsMultiplier = 1;
    bool speedUp, allowSkipNotifications, itsFromSkip;

    /// <summary>Notes are on show or wait: the result waits for them.</summary>
    [NotStored] public bool pointsNotificationCorutineRunning;

    public PointsType currentShownNotificationType { get; private set; } = PointsType.none;

    /// <summary>The run is over: notes hurry, or aren't shown any more.</summary>
    /// <param name="skipNotifications">Only the total distance is still shown.</param>
    /// <param name="fromSkip">Not even that.</param>
    public void SetSpeedUp(bool state, bool skipNotifications = false, bool fromSkip = false)
    {
        speedUp = state;
        if (state)
            (allowSkipNotifications, itsFromSkip) = (skipNotifications, fromSkip);
        if (Alive(notificationAnim))
            notificationAnim.speed = state ? notificationAnimSpeed * SpeedUpFactor : notificationAnimSpeed;
    }

    void Announce(PointsType type, int coins)
    {
        if (!IsEnabled(type) || type is PointsType.airTime or PointsType.hit or PointsType.drift)
            return;
        GameRun.Now.Earn(coins);
        pointsNotificationQueue.Enqueue(new PointsNotification(type, coins));
        if (pointsNotificationCorutineRunning)
            return;
        pointsNotificationCorutineRunning = true;
        currentPointsMultiplier = 1;
        Run(ShowPointsNotificationCor());
    }

    IEnumerator ShowPointsNotificationCor()
    {
        float pace = 1;
        if (GameRules.Now.HurriesNotesAfterWin)
        {
            yield return Wait.EndOfFrame;
            if (GameManager.win)
                pace = 0.15f;
        }
        while (pointsNotificationQueue.TryDequeue(out var note))
        {
            currentShownNotificationType = note.pointsType;
            int coins = note.txtVal * currentPointsMultiplier;
            if (itsFromSkip || allowSkipNotifications && !notSkippablePointsTypes.Contains(note.pointsType))
            {
                currentPointsMultiplier = 1;
                continue;
            }
            ShowNote(note.pointsType, coins);
            float end = Clock.Now + (speedUp ? HurriedSeconds : ShownSeconds) * pace;
            do
                yield return null;
            while (!itsFromSkip && !IsNextTheSame(note.pointsType) && Clock.Now < end - SecondsLessForEachWaiting * pointsNotificationQueue.Count);

            if (IsNextTheSame(note.pointsType))
            {
                currentPointsMultiplier++;
                continue;
            }
            notificationAnim.OrNull()?.Hide();
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsHide);
            currentPointsMultiplier = 1;
            yield return Wait.RealSeconds(pace * Pause);
        }
        pointsNotificationCorutineRunning = false;
        currentShownNotificationType = PointsType.none;
    }

    bool IsNextTheSame(PointsType type) => pointsNotificationQueue.TryPeek(out var next) && next.pointsType == type;

    void ShowNote(PointsType type, int coins)
    {
        if (Alive(notificationTxtLabel))
            notificationTxtLabel.Text = LabelOf(type) + (currentPointsMultiplier < 2 ? "" : string.Format(CultureInfo.InvariantCulture, multiplierFormat, currentPointsMultiplier));
        if (Alive(notificationTxtValue))
            notificationTxtValue.Text = Digits.Grouped(coins);
        notificationAnim.OrNull()?.Show();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.pointsShow);
    }

    static string LabelOf(PointsType type) => LocalizeString.Upper(LocalizeString.GetLocalizeOrReplaceKey(pointTypeLabelsKeys[(int)type]));
}
