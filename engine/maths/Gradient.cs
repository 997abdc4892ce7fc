/*
 * Finds the first stop at or beyond the position and mixes its colour with that of the stop
 * before.
 */
namespace Tumble.Maths;

/// <summary>Colours along 0 to 1.</summary>
public sealed class Gradient
{
    /// <summary>Where each colour stands fully, in rising order.</summary>
    public (float At, Colour Colour)[] stops = [(0, Colour.White), (1, Colour.White)];

    public Gradient() { }
    public Gradient(params (float At, Colour Colour)[] stops) => this.stops = stops;

    public Colour At(float t)
    {
        if (stops.Length == 0)
            return Colour.White;
        // Two stops at one place never divide by zero: the earlier one already answers for that t.
        for (int i = 0; i < stops.Length; i++)
            if (t <= stops[i].At)
                return i == 0 ? stops[0].Colour
                    : Colour.Mix(stops[i - 1].Colour, stops[i].Colour, (t - stops[i - 1].At) / (stops[i].At - stops[i - 1].At));
        return stops[^1].Colour;
    }
}
