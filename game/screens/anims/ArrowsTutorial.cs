using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>An arrow that comes once, a little after something in the scene calls for it, and goes again. In real time.</summary>
public sealed class ArrowsTutorial : Component
{
    /// <summary>Seconds before it, and while it is there; and how much of it comes in a second.</summary>
    const float Before = 1.33f, There = 2.33f, Rate = 4;

    Graphic image = null!;
    Colour shown;
    bool wasShown;

    protected override void OnCreated()
    {
        image = Get<Graphic>()!;
        shown = image.colour;
        image.colour = shown.WithAlpha(0);
        if (!wasShown)
            Object.SetActive(false);
    }

    public void ShowArrowsAnim()
    {
        if (wasShown)
            return;
        wasShown = true;
        Object.SetActive(true);
        Run(ComeAndGo());
    }

    IEnumerator ComeAndGo()
    {
        yield return Wait.RealSeconds(Before);
        yield return FadeTo(1);
        yield return Wait.RealSeconds(There);
        yield return FadeTo(0);
        Object.SetActive(false);
    }

    IEnumerator FadeTo(float alpha)
    {
        for (float part = 0; part < 1;)
        {
            part = MathF.Min(part + Rate * Clock.UnscaledDelta, 1);
            image.colour = Colour.Mix(shown.WithAlpha(0), shown, alpha > 0 ? part : 1 - part);
            yield return null;
        }
    }
}
