using Hurtle.Desktop;
using Tumble.Input;
using Tumble.Time;
using Key = Tumble.Input.Key;

namespace Hurtle.Tests.Run;

/// <summary>Who has no mouse plays by Space, the arrows and Enter.</summary>
public class KeyFingerTests : GameTest
{
    readonly KeyFinger finger = new();

    void Hear(Key key, bool isHeld)
    {
        finger.Hear(key, isHeld, isFree: true);
        Frames(2);
    }

    [Fact]
    public void Space_starts_the_run_and_holds_and_the_arrows_drag()
    {
        LoadMain();
        Hear(Key.Space, true);
        WaitFor(static () => GameManager.inGameplay, "the run");
        Assert.True(Controls.PointerHeld);

        float x = Controls.PointerPosition.X;
        finger.Drag(-1, seconds: 0.1f);
        Frames(1);
        Assert.Equal(x - 70, Controls.PointerPosition.X, 0.1f);

        Hear(Key.Up, true);     // one finger is enough
        Hear(Key.Up, false);
        Assert.True(Controls.PointerHeld);
        Hear(Key.Space, false);
        Assert.False(Controls.PointerHeld || finger.IsDown);
    }

    [Fact]
    public void Enter_presses_the_green_key_and_Space_presses_none()
    {
        LoadMain();
        int agreed = 0, declined = 0;
        QuestionPopup.Instance!.ShowPopup("Leave?", "", "Leave", "Stay", () => agreed++, () => declined++);
        Seconds(1.5f);
        Hear(Key.Space, true);
        Hear(Key.Space, false);
        Assert.Equal((0, 0, false), (agreed, declined, GameManager.inGameplay));
        Hear(Key.Enter, true);
        Hear(Key.Enter, false);
        Assert.Equal((1, 0), (agreed, declined));
    }
}
