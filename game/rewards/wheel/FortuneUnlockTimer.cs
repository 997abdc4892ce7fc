using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>The wheel's place on the menu: a countdown, then a key. It stays away while there is no wheel.</summary>
public sealed class FortuneUnlockTimer : SceneSingleton<FortuneUnlockTimer>
{
    /// <summary>Shown while the time runs, and shown once the free spin is due.</summary>
    public SceneObject? timerContent, timerDoneContent;

    /// <summary>Animations that play when the free spin is due.</summary>
    public List<AnimatedObject> doneAnimations = [];

    public List<UiText> timerTxts = [];

    /// <summary>They fill as the time passes.</summary>
    public List<Image> timerImages = [];

    int interval;

    protected override void OnCreated()
    {
        base.OnCreated();
        FortuneWheelPopup.UnlockTimerStartEvent += UnlockTimerStart;
        FortuneWheelPopup.UnlockTimerUpdateTimeEvent += UnlockTimerUpdate;
        FortuneWheelPopup.UnlockTimerEndEvent += UnlockTimerEnd;
        Object.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        FortuneWheelPopup.UnlockTimerStartEvent -= UnlockTimerStart;
        FortuneWheelPopup.UnlockTimerUpdateTimeEvent -= UnlockTimerUpdate;
        FortuneWheelPopup.UnlockTimerEndEvent -= UnlockTimerEnd;
    }

    public void UnlockTimerStart(int time)
    {
        interval = FortuneWheelPopup.Instance?.TimeIntervalForShow ?? time;   // it grows with each spin
        UnlockTimerUpdate(time);
        foreach (var anim in doneAnimations)
            anim.SetStartPosition();
        Show(isDue: false);
        Object.SetActive(true);
    }

    public void UnlockTimerUpdate(int time)
    {
        string text = TimeUtils.GetTimeString(time);
        foreach (var label in timerTxts)
            label.Text = text;
        foreach (var image in timerImages)
            image.fillAmount = 1 - time / (float)interval;
    }

    public void UnlockTimerEnd(int time)
    {
        Show(isDue: true);
        foreach (var anim in doneAnimations)
            anim.Enable();
    }

    public void Clicked()
    {
        Core.Audio?.Play("Button_Click");
        FortuneWheelPopup.Instance?.Show();
    }

    void Show(bool isDue)
    {
        timerContent.OrNull()?.SetActive(!isDue);
        timerDoneContent.OrNull()?.SetActive(isDue);
    }
}
