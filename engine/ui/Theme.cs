using Tumble.Maths;

namespace Tumble.UI;

/// <summary>What a key is for; its colour says so.</summary>
public enum KeyRole
{
    /// <summary>The thing to press next; also "on" and "chosen". One a screen.</summary>
    Green,

    /// <summary>Costs a video.</summary>
    Violet,

    /// <summary>Costs or gives coins.</summary>
    Gold,

    White,

    /// <summary>Closes, or is dangerous.</summary>
    Red,

    /// <summary>Can't be pressed, or can't be paid.</summary>
    Grey,
}

/// <summary>What a panel is for.</summary>
public enum PanelLook
{
    /// <summary>Bare colour with square corners.</summary>
    Plain,

    /// <summary>White and thick, with a shadow: a card or a box.</summary>
    Card,

    /// <summary>A pale field on a card.</summary>
    Row,

    /// <summary>Dark and clear, with round ends: behind what floats over the world.</summary>
    Plate,

    /// <summary>Takes the light from all that lies behind a box.</summary>
    Dim,

    /// <summary>Violet over the blurred world: behind lists.</summary>
    Veil,

    /// <summary>A red mark with a number.</summary>
    Badge,

    /// <summary>Darkens the corners of the screen.</summary>
    Corners,
}

/// <summary>The colours of texts on a face. Where white alone is too weak, they have an outline.</summary>
public readonly record struct Lettering(Colour Text, Colour Soft, Colour Outline);

/// <summary>The colours and shapes of all screens in one place.</summary>
public static class Theme
{
    public static readonly Colour Ink = Colour.Parse("1E1747"), Text = Colour.Parse("2A2158"), SoftText = Colour.Parse("6B629B"),
        Line = Colour.Parse("DDD6FB"), RowFace = Colour.Parse("F1EEFF"), WhiteLip = Colour.Parse("C5BDEE"),
        Green = Colour.Parse("22C96A"), LightGreen = Colour.Parse("43E38A"), DarkGreen = Colour.Parse("0C8A42"),
        Violet = Colour.Parse("7C5CFF"), Gold = Colour.Parse("FFC61A"), LightGold = Colour.Parse("FFDC5C"),
        Red = Colour.Parse("FF5A4E"), Blue = Colour.Parse("2CC4F5"), Off = Colour.Parse("D3CDEA");

    /// <summary>Large keys are thicker than the small ones of bars and cards.</summary>
    public const float Lip = 14, SmallLip = 9, CardLip = 12;

    /// <summary>A pressed key sinks until so much of its lip is left.</summary>
    public const float PressedLip = 4;

    public const float Round = 999;

    static readonly Lettering dark = new(Text, SoftText, Colour.Clear), white = new(Colour.White, Colour.White.WithAlpha(0.75f), Colour.Clear);

    static readonly (Colour Top, Colour Base, Colour Lip, Lettering Lettering)[] keys =
    [
        (LightGreen, Green, DarkGreen, white with { Outline = DarkGreen }),
        (Colour.Parse("9A80FF"), Violet, Colour.Parse("4B2FD1"), white with { Outline = Colour.Parse("4B2FD1") }),
        (LightGold, Gold, Colour.Parse("E08A00"), dark with { Text = Ink }),
        (Colour.White, Colour.White, WhiteLip, dark),
        (Colour.Parse("FF8175"), Red, Colour.Parse("C22F35"), white with { Outline = Colour.Parse("C22F35") }),
        (Off, Off, Colour.Parse("B2AAD3"), dark with { Text = Colour.Parse("5F568C") }),
    ];

    static readonly Slab[] panels =
    [
        new(Colour.White),
        new(Colour.White) { Corner = 48, Lip = CardLip, Edge = WhiteLip, Shadow = Ink.WithAlpha(0.38f), ShadowDrop = 30, ShadowBlur = 50 },
        new(RowFace) { Corner = 36 },
        new(Ink.WithAlpha(0.78f)) { Corner = Round },
        new(Ink.WithAlpha(0.7f)),
        new(Colour.Parse("5C3EEB").WithAlpha(0.72f), Colour.Parse("3A24AA").WithAlpha(0.88f)),
        new(Red) { Corner = Round, Border = 6, Edge = Colour.White },
        new(Colour.White),
    ];

    public static Slab Panel(PanelLook look) => panels[(int)look];

    public static Lettering On(PanelLook look) => look is PanelLook.Plain or PanelLook.Card or PanelLook.Row ? dark : white;

    public static Lettering On(KeyRole role) => keys[(int)role].Lettering;

    /// <summary>A key at rest.</summary>
    public static Slab Key(KeyRole role, bool isSmall) => new(keys[(int)role].Top, keys[(int)role].Base)
    {
        RunTo = 0.7f,
        Lip = isSmall ? SmallLip : Lip,
        Edge = keys[(int)role].Lip,
        Shade = isSmall ? 4 : 5,
        Shadow = isSmall ? Colour.Clear : Ink.WithAlpha(0.34f),
        ShadowDrop = 26,
        ShadowBlur = 34,
    };
}
