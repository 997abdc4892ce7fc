/*
 * Fades a sprite and a text together towards a goal opacity, and runs its frame step only while a
 * fade is under way: GoTo switches the component on, and OnFrame switches it off again on arrival.
 */
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>The hint beside the sling: it fades away as the player pulls, and comes back with the next car.</summary>
public sealed class StartSlingshotButton : Component
{
    public float targetAlpha = 1;

    float startAlpha, alpha;
    Sprite? sprite;
    WorldText? text;

    protected override void OnFirstFrame()
    {
        startAlpha = alpha = targetAlpha;
        (sprite, text) = (Object.InChildren<Sprite>(), Object.InChildren<WorldText>());
        Show();
        Enabled = false;
    }

    public void EnableButton() => GoTo(startAlpha);
    public void DisableButton() => GoTo(0);

    void GoTo(float goal)
    {
        targetAlpha = goal;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        alpha = Ease.Mix(alpha, targetAlpha, Clock.Delta);
        // Within 0.01 of the goal, alpha is set to it exactly before Show, so the last value drawn
        // is the goal itself.
        if (MathF.Abs(alpha - targetAlpha) < 0.01f)
            (alpha, Enabled) = (targetAlpha, false);
        Show();
    }

    void Show()
    {
        if (Alive(sprite))
            sprite.colour = Colour.White.WithAlpha(alpha);
        if (Alive(text))
            text.Colour = Colour.White.WithAlpha(alpha);
    }
}
