using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI.Fonts;

namespace Tumble.UI;

/// <summary>
/// A text that stands in the world, such as on a sign: read by who looks along the object's forward axis. A letter is as many tenths of a
/// metre high as its font size times its character size.
/// </summary>
public sealed class WorldText : Component
{
    const float MetresPerUnit = 0.1f;

    /// <summary>Light of the letters' own, so that they can be read in the shade too.</summary>
    const float Glow = 0.4f;

    Font? font;

    [Stored] public string Text { get; set => Set(ref field, value ?? ""); } = "";

    /// <summary>By the name of its file, such as "Rubik-900".</summary>
    [Stored] public Font Font { get => font ?? Font.Default; set => Set(ref font, value); }

    [Stored] public float FontSize { get; set => Set(ref field, value); } = 10;

    [Stored] public float CharacterSize { get; set => Set(ref field, value); } = 1;

    [Stored] public FontStyle Style { get; set => Set(ref field, value); }

    /// <summary>From line to line, as a part of the font's own line height.</summary>
    [Stored] public float LineSpacing { get; set => Set(ref field, value); } = 1;

    /// <summary>Which point of the text stands where the object is.</summary>
    [Stored] public TextAnchor Anchor { get; set => Set(ref field, value); } = TextAnchor.MiddleCentre;

    [Stored] public Colour Colour { get; set => Set(ref field, value); } = Colour.White;

    protected internal override void OnEnabled() => Build();

    protected internal override void OnDisabled()
    {
        if (Object.Get<MeshRenderer>() is { } renderer)
            renderer.Mesh = null;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsOn)
            Build();
    }

    void Build()
    {
        float size = FontSize * CharacterSize * MetresPerUnit, lineHeight = Font.LineHeight / Font.Size * size * LineSpacing;
        string[] lines = Text.Split('\n');
        var vertices = new List<Vertex>();
        int row = (int)Anchor / 3, column = (int)Anchor % 3;
        float y = lineHeight * lines.Length * row / 2 - Font.Ascent * size;
        foreach (string line in lines)
        {
            float width = 0;
            foreach (var rune in line.EnumerateRunes())
                width += Font.Advance(rune.Value, size, Style);
            AddLine(line, new Vector2(-width * column / 2, y), size, vertices);
            y -= lineHeight;
        }
        var renderer = Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        renderer.Mesh = vertices.Count == 0 ? null : new Mesh(Text, [.. vertices], Indices(vertices.Count / 4));
    }

    void AddLine(string line, Vector2 pen, float size, List<Vertex> to)
    {
        foreach (var rune in line.EnumerateRunes())
        {
            foreach (var corner in LetterShape.Of(Font, rune.Value, Style))
                to.Add(new Vertex(new Vector3(pen + corner * size, 0), -Vector3.UnitZ, Colour, gloss: 0, glow: Glow));
            pen.X += Font.Advance(rune.Value, size, Style);
        }
    }

    static int[] Indices(int pieces) =>
        [.. Enumerable.Range(0, pieces).Select(static i => i * 4).SelectMany(static i => (int[])[i, i + 1, i + 2, i, i + 2, i + 3])];
}
