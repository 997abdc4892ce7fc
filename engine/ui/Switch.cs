using Tumble.Maths;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>The look of a toggle: a knob that slides to the side that is on.</summary>
public sealed class Switch : Graphic
{
    const float SlideSeconds = 0.12f, KnobMargin = 8;

    float place = float.NaN;   // 0 off, 1 on; unknown until it is first seen, so that it doesn't slide then

    public bool Value { get; set; }

    protected internal override void OnDisabled() => place = float.NaN;

    protected internal override void OnFrame() =>
        place = float.IsNaN(place) ? (Value ? 1 : 0) : Ease.Towards(place, Value ? 1 : 0, Clock.UnscaledDelta / SlideSeconds);

    protected internal override void Draw(UiPainter painter)
    {
        float at = float.IsNaN(place) ? (Value ? 1 : 0) : Ease.Smooth(0, 1, place);
        var rect = Rect.Rect;
        painter.Draw(rect, new Slab(Colour.Mix(Theme.Off, Theme.DarkGreen, at), Colour.Mix(Theme.Off, Theme.Green, at))
        {
            RunTo = 0.4f,
            Corner = Theme.Round,
        }, colour);
        float size = rect.Height - 2 * KnobMargin;
        float way = (rect.Width - 2 * KnobMargin - size) * (Rect.IsMirrored ? 1 - at : at);
        painter.Draw(new Rect(rect.X + KnobMargin + way, rect.Y + KnobMargin, size, size), new Slab(Colour.White)
        {
            Corner = Theme.Round,
            Shadow = Theme.Ink.WithAlpha(0.35f),
            ShadowDrop = 6,
            ShadowBlur = 10,
        }, colour);
    }
}
