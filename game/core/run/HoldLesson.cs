using Tumble.Input;

namespace Hurtle;

/// <summary>Who taps in his first run, where he has to hold, stands there and waits: this tells him, until he does.</summary>
public sealed class HoldLesson : Component
{
    public GuiRectAnim hint = null!;

    /// <summary>Metres before which he has hardly set off.</summary>
    const int Start = 10;

    /// <summary>m/s below which he stands, and real seconds after which he is told.</summary>
    const float Stands = 3, Patience = 1.2f;

    float waitsSince;

    protected override void OnCreated()
    {
        hint.disableObjectOnHide = true;
        hint.HideImmediately();
        Enabled = GameManager.Instance?.AttemptsEndCounter == 0;
    }

    protected override void OnFrame()
    {
        bool waits = GameRun.Now.Stage == GameRun.Stages.On && !Controls.PointerHeld
            && Played.Current is { Distance: < Start } played && played.Velocity.Length() < Stands;
        if (!waits)
            waitsSince = Clock.Real;
        bool isDue = Clock.Real >= waitsSince + Patience;
        if (isDue && !hint.show)
            hint.Show();
        else if (!isDue && hint.show)
            hint.Hide();
    }
}
