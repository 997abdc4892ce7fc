using Tumble.Maths;

namespace Tumble.UI;

/// <summary>The look of a rounded piece: keys, panels, plates and bars are all made of it. Lengths are canvas units.</summary>
public record struct Slab
{
    public Slab(Colour top, Colour bottom)
    {
        Top = top;
        Bottom = bottom;
    }

    public Slab(Colour colour) : this(colour, colour) { }

    /// <summary>The face, from top to bottom.</summary>
    public Colour Top, Bottom;

    /// <summary>Between which heights the upper colour runs into the lower one: 0 is the top, 1 the bottom.</summary>
    public float RunFrom = 0, RunTo = 1;

    /// <summary>Radius of the corners; at most half the smaller side.</summary>
    public float Corner = 0;

    /// <summary>How far below the shape a second one lies, in the edge's colour: it makes a key look thick.</summary>
    public float Lip = 0;

    /// <summary>Width of a border, inside, in the edge's colour.</summary>
    public float Border = 0;

    public Colour Edge = Colour.Clear;

    /// <summary>Height of a light shade along the face's lower edge.</summary>
    public float Shade = 0;

    public float ShadowDrop = 0, ShadowBlur = 0;
    public Colour Shadow = Colour.Clear;
}
