using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Shows and hides its graphic in turn.</summary>
public sealed class ButtonBlink : Component
{
    /// <summary>Seconds of game time that it is shown, and that it isn't.</summary>
    public float blinkInterval = 0.75f;

    Graphic? image;
    float nextBlink;

    protected override void OnFirstFrame()
    {
        image = Get<Graphic>();
        nextBlink = Clock.Now + blinkInterval;
    }

    protected override void OnFrame()
    {
        if (Clock.Now <= nextBlink || !Alive(image))
            return;
        nextBlink = Clock.Now + blinkInterval;
        image.Enabled = !image.Enabled;
    }
}
