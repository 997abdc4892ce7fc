/*
 * Builds a small panel with a label and writes a smoothed frame rate into it. Make assembles the
 * scene objects and hands the counter its label, which OnFrame needs; OnFrame then updates the
 * average each frame but the text only about every 0.4 seconds.
 */
using System.Globalization;
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Quillfen.HyperCasual;

/// <summary>Shows testers how many frames a second there are.</summary>
public sealed class FpsCounter : Component
{
    const float Smoothing = 0.9f, RefreshPeriod = 0.4f;

    UiText label = null!;
    float smoothedRate = 1, sinceRefresh;

    public int Fps { get; private set; }

    /// <param name="x">Its upper left corner, as a share of the screen from the upper left.</param>
    /// <param name="y">The same downwards.</param>
    internal static SceneObject Make(float x, float y)
    {
        var home = new SceneObject("fpsCounter", new RectTransform());
        home.Persist();
        home.Add<Canvas>().order = 200;
        var size = new Vector2(0.2f * Canvas.Width, 0.1f * Canvas.Height);
        var place = new RectTransform { Size = size };
        var box = new SceneObject("Box", place);
        box.SetParent(home, keepWorld: false);
        // Turns a share from the upper left into an offset of the box's centre from the canvas
        // centre, with y upwards: x = 0 and y = 0 give -0.4 of the width and 0.45 of the height.
        place.LocalPosition = new Vector3((x - 0.5f) * Canvas.Width + size.X / 2, (0.5f - y) * Canvas.Height - size.Y / 2, 0);
        box.Add<Panel>().catchesPointer = false;
        var text = new SceneObject("Text", new RectTransform { Size = size });
        text.SetParent(box, keepWorld: false);
        var counter = home.Add<FpsCounter>();
        counter.label = text.Add<UiText>();
        counter.label.colour = new Colour(0.12f, 0.09f, 0.28f);
        counter.label.catchesPointer = false;
        return home;
    }

    protected override void OnFrame()
    {
        // A running average that keeps nine tenths of the old value. From 1, frames of 1/60 second
        // give 6.9, then 12.21, so the display climbs to the true rate.
        smoothedRate = Smoothing * smoothedRate + (1 - Smoothing) / Clock.UnscaledDelta;
        if (sinceRefresh < RefreshPeriod)
        {
            sinceRefresh += Clock.Delta;
            return;
        }
        sinceRefresh = 0;
        Fps = (int)MathF.Round(smoothedRate, MidpointRounding.ToEven);
        label.Text = Fps.ToString(CultureInfo.InvariantCulture);
    }
}
