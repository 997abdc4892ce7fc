using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Maths;

namespace Tumble.Drawing;

/// <summary>Flat marks on the ground, such as those of skidding tyres: pieces of bands that whoever makes them adds and clears.</summary>
public sealed class GroundMarks : Strip
{
    /// <summary>Where a mark is strongest.</summary>
    public Colour colour = new(0.16f, 0.09f, 0.32f, 0.55f);

    readonly List<Piece> pieces = [];

    readonly record struct Piece(Vector3 Left0, Vector3 Right0, Vector3 Left1, Vector3 Right1, float Strength0, float Strength1);

    public override bool IsOnGround => true;

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            foreach (var piece in pieces)
                bounds = bounds.With(piece.Left0).With(piece.Right0).With(piece.Left1).With(piece.Right1);
            return bounds;
        }
    }

    public void Clear() => pieces.Clear();

    /// <summary>Adds a piece between two cuts through a band; strengths are 0 to 1.</summary>
    public void Add(Vector3 left0, Vector3 right0, Vector3 left1, Vector3 right1, float strength0, float strength1) =>
        pieces.Add(new Piece(left0, right0, left1, right1, strength0, strength1));

    protected internal override void Write(StripWriter writer, Vector3 eye)
    {
        var full = Tinted(colour);
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(pieces))
            writer.Quad(piece.Left0, piece.Right0, piece.Left1, piece.Right1,
                full.WithAlpha(full.A * piece.Strength0).ToRgba(), full.WithAlpha(full.A * piece.Strength1).ToRgba());
    }
}
