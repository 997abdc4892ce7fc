using Tumble.UI;

namespace Hurtle;

/// <summary>Locks its button behind a countdown each time it comes up.</summary>
public sealed class GetButtonDelay : Component
{
    /// <summary>The countdown's object; without it there is none.</summary>
    public SceneObject? content;

    public UiText? timer;

    /// <summary>Seconds of the countdown, unless a remote value says otherwise.</summary>
    public int BUTTON_DELAY;

    Button? button;
    bool canUse;

    protected override void OnCreated()
    {
        if (!Alive(content))
            return;
        button = Get<Button>();
        content.SetActive(false);
        PomkPluginsBinding.WhenReady(this, ReadDelay);
    }

    void ReadDelay()
    {
        BUTTON_DELAY = PomkPluginsBinding.isInReview ? 0 : RemoteValue.GetParameter("_GAME_END_GET_BUTTON_DELAY", BUTTON_DELAY);
        canUse = BUTTON_DELAY > 0;
    }

    protected override void OnEnabled()
    {
        if (!canUse || !Alive(button))
            return;
        Stop(nameof(CountDown));
        Run(CountDown());
    }

    IEnumerator CountDown()
    {
        Show(BUTTON_DELAY);
        button!.interactable = false;
        content!.SetActive(true);
        yield return Wait.Seconds(0.25f);
        for (int i = BUTTON_DELAY; i > 0; i--)
        {
            Show(i);
            yield return Wait.Seconds(1);
        }
        button.interactable = true;
        content.SetActive(false);
    }

    void Show(int seconds)
    {
        if (Alive(timer))
            timer.Text = seconds.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
