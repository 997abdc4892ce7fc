using System.Numerics;

namespace Tumble.Content.Shapes;

/// <summary>
/// A point of what is drawn out along a track: it keeps its distance from the left edge (-1), the middle (0) or the right edge (1).
/// </summary>
readonly record struct Rim(float Side, Vector2 Offset, Vector2 Normal, float Open = 1)
{
    public Vector3 On(Cut cut) => cut.Point(Side * cut.Width / 2 + Offset.X, Offset.Y);
}

/// <summary>Draws lines of points out along a track.</summary>
static class Strips
{
    /// <summary>The rims run from left to right as seen from outside, where ahead is up.</summary>
    public static void AddStrip(this MeshBuilder mesh, IReadOnlyList<Cut> cuts, params ReadOnlySpan<Rim> rims) => AddStrip(mesh, cuts, static _ => 1, rims);

    /// <param name="open">How much sky a cut sees.</param>
    public static void AddStrip(this MeshBuilder mesh, IReadOnlyList<Cut> cuts, Func<Cut, float> open, params ReadOnlySpan<Rim> rims)
    {
        int first = mesh.Count;
        foreach (var cut in cuts)
            foreach (var rim in rims)
                mesh.Add(rim.On(cut), cut.Direction(rim.Normal), rim.Open * open(cut));
        mesh.Join(first, cuts.Count, rims.Length);
    }

    /// <summary>A bar with the given outline (x across, y up) that follows an edge or the middle of the track, closed at both ends.</summary>
    public static void AddBar(this MeshBuilder mesh, IReadOnlyList<Cut> cuts, Outline outline, float side)
    {
        // An outline runs anticlockwise, so from outside its points go from right to left.
        var rims = new Rim[outline.Points.Count];
        for (int i = 0; i < rims.Length; i++)
        {
            var (core, normal) = outline.Points[^(i + 1)];
            rims[i] = new Rim(side, core + normal * outline.Round, normal);
        }
        mesh.AddStrip(cuts, rims);
        mesh.AddEnd(cuts[0], rims, isFront: true);
        mesh.AddEnd(cuts[^1], rims, isFront: false);
    }

    /// <summary>Closes a convex outline at a cut.</summary>
    public static void AddEnd(this MeshBuilder mesh, Cut cut, ReadOnlySpan<Rim> rims, bool isFront)
    {
        var normal = Vector3.Transform(isFront ? -Vector3.UnitZ : Vector3.UnitZ, cut.Turn);
        int first = mesh.Count;
        foreach (var rim in rims)
            mesh.Add(rim.On(cut), normal);
        for (int i = 1; i < rims.Length - 1; i++)
            if (isFront)
                mesh.Triangle(first, first + i, first + i + 1);
            else
                mesh.Triangle(first, first + i + 1, first + i);
    }
}
