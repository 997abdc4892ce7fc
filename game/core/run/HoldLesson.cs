using Tumble.Input;

namespace Hurtle;

/// <summary>Who lets go or taps where he has to hold stands there and waits: this tells him, until he does.</summary>
public sealed class HoldLesson : Component
{
    public GuiRectAnim hint = null!;

    /// <summary>Metres before which there is nothing to do but hold.</summary>
    public int start = 10;

    /// <summary>m/s below which he stands, real seconds of it after which he is told, and those after which it was no tap: he goes.</summary>
    const float Stands = 3, Patience = 1.2f, Tap = 0.3f;

    float stoodFor, wentFor;

    protected override void OnCreated()
    {
        hint.disableObjectOnHide = true;
        hint.HideImmediately();
    }

    protected override void OnFrame()
    {
        var played = GameRun.Now is { Stage: GameRun.Stages.On, IsDecided: false } && !GameTutorial.IsHandTutorialEnabled ? Played.Current : null;
        bool isAtStart = played?.Distance < start, stands = isAtStart && !Controls.PointerHeld && played!.Velocity.Length() < Stands;
        wentFor = stands ? 0 : wentFor + Clock.UnscaledDelta;
        stoodFor = stands ? stoodFor + Clock.UnscaledDelta : wentFor > Tap ? 0 : stoodFor;
        bool isDue = isAtStart && stoodFor >= Patience;
        if (isDue && !hint.show)
            hint.Show();
        else if (!isDue && hint.show)
            hint.Hide();
    }
}
