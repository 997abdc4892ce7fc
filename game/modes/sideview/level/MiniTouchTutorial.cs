using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Explains a touch to newcomers where they need it: the world waits until they try. Where it doesn't, the hint goes by itself.</summary>
public sealed class MiniTouchTutorial : Component, ITriggerEntered2D, ITriggerStayed2D
{
    /// <summary>Explains only while the screen is held.</summary>
    public bool onlyWhenInputHeld;

    /// <summary>Runs after which it isn't needed any more.</summary>
    public int showUntilGameAttempts = 1;

    public SceneObject tutorialContent = null!;

    /// <summary>The time scale while it explains; below 0 time goes on as it is.</summary>
    public float tutorialTimeScale;

    /// <summary>Real seconds of a hint for which nothing waits.</summary>
    const float Stays = 5;

    float goes = float.MaxValue;
    bool wasShowed, waitForInput;
    float? timeScaleBackup;

    protected override void OnCreated()
    {
        tutorialContent.SetActive(false);
        if (GameManager.Instance is { } game && game.AttemptsCounter >= showUntilGameAttempts)
        {
            wasShowed = true;
            Enabled = false;
        }
    }

    public void OnTriggerEntered(Collider2D other) => MeetCar(other);
    public void OnTriggerStayed(Collider2D other) => MeetCar(other);

    void MeetCar(Collider2D other)
    {
        if (!wasShowed && other.Object.Layer == SideLayers.Car)
            TryShowTutorial();
    }

    public void TryShowTutorial()
    {
        if (onlyWhenInputHeld && !Controls.AnyHeld)
            return;
        wasShowed = waitForInput = true;
        tutorialContent.SetActive(true);
        if (tutorialTimeScale < -0.001f)
        {
            goes = Clock.Real + Stays;
            return;
        }
        timeScaleBackup = Clock.Scale;
        Clock.Scale = tutorialTimeScale;
    }

    protected override void OnFrame()
    {
        if (waitForInput && (Controls.AnyPressed || Clock.Real > goes || GameRun.Now.IsOver))
            HideTutorial();
    }

    public void HideTutorial()
    {
        waitForInput = false;
        tutorialContent.SetActive(false);
        if (timeScaleBackup is { } scale)
            Clock.Scale = scale;
        timeScaleBackup = null;
        Enabled = false;
    }
}
