namespace Hurtle.Screens;

/// <summary>Moves a button about the pose in which it rests, as long as it is on.</summary>
public abstract class ButtonMotion : Component
{
    /// <summary>Seconds since it was switched on.</summary>
    protected float playedFor;

    bool isReady;

    protected abstract void TakeRest();
    protected abstract void Rest();

    protected override void OnCreated() => Init();

    void Init()
    {
        if (isReady)
            return;
        isReady = true;
        TakeRest();
    }

    public void Enable()
    {
        Init();
        playedFor = 0;
        Enabled = true;
    }

    /// <summary>Stops the motion where it is.</summary>
    public void Disable()
    {
        Init();
        Enabled = false;
    }

    /// <summary>Stops the motion, and goes back.</summary>
    public void Reset()
    {
        Disable();
        Rest();
    }
}
