using System.Numerics;

namespace Tumble.Content.Shapes;

/// <summary>A wall that follows a line; its width is its thickness at the start.</summary>
public sealed class Wall : TrackShape
{
    /// <summary>The wall's height in metres.</summary>
    public float height = 2;

    /// <summary>Radius of its edges in metres; 0 is sharp.</summary>
    public float round = 0.1f;

    public Wall() => width = 0.5f;

    private protected override void Draw(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar) => mesh.AddBar(cuts, Outline(isFar ? 0 : round), 0);

    private protected override void DrawSolid(MeshBuilder mesh, IReadOnlyList<Cut> cuts) => mesh.AddBar(cuts, Outline(0), 0);

    Outline Outline(float edge) => new([new(-width / 2, 0), new(width / 2, 0), new(width / 2, height), new(-width / 2, height)], edge, Step);
}

/// <summary>An arch over a road. Give it the road's width and sections.</summary>
public sealed class Tunnel : TrackShape
{
    const float Thickness = 0.6f, Portal = 0.35f;

    /// <summary>Metres from the road to the top of the arch.</summary>
    public float height = 7;

    /// <summary>The paint of the rims at both ends.</summary>
    public Maths.Colour trim = Maths.Colour.Parse("FFC61A");

    private protected override void Draw(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar)
    {
        int steps = isFar ? 6 : 14;
        float length = Track.Length;
        // It gets dark further in.
        mesh.AddStrip(cuts, cut => Math.Clamp(1 - MathF.Min(cut.Distance, length - cut.Distance) / 14, 0.3f, 1), Arch(steps, 0, inwards: true));
        mesh.AddStrip(cuts, Arch(steps, Thickness, inwards: false));
        mesh.colour = trim;
        foreach (var (end, isFront) in new[] { (cuts[0], true), (cuts[^1], false) })
            if (end == (isFront ? Track.Cuts[0] : Track.Cuts[^1]))
                DrawPortal(mesh, end, isFront, steps);
    }

    private protected override void DrawSolid(MeshBuilder mesh, IReadOnlyList<Cut> cuts)
    {
        mesh.AddStrip(cuts, Arch(8, 0, inwards: true));
        mesh.AddStrip(cuts, Arch(8, Thickness, inwards: false));
        DrawPortal(mesh, cuts[0], true, 8);
        DrawPortal(mesh, cuts[^1], false, 8);
    }

    /// <summary>From the right foot over the top to the left one for the inner side, the other way round for the outer side.</summary>
    Rim[] Arch(int steps, float beyond, bool inwards)
    {
        var rims = new Rim[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float angle = MathF.PI * (inwards ? i : steps - i) / steps;
            // Fuller than half an ellipse, so that there is room beside the road.
            float x = Full(MathF.Cos(angle)), y = Full(MathF.Sin(angle));
            var normal = Vector2.Normalize(new Vector2(MathF.Cos(angle) / MathF.Max(1, width / 2), MathF.Sin(angle) / height));
            rims[i] = new Rim(x, new Vector2(x, y) * beyond + new Vector2(0, y * height), inwards ? -normal : normal);
        }
        return rims;

        static float Full(float v) => MathF.CopySign(MathF.Pow(MathF.Abs(v), 0.7f), v);
    }

    /// <summary>The ring between the inner and the outer side, standing out a little.</summary>
    void DrawPortal(MeshBuilder mesh, Cut cut, bool isFront, int steps)
    {
        var inner = Arch(steps, 0, inwards: true);
        var outer = Arch(steps, Thickness + Portal, inwards: true);
        var ahead = Vector3.Transform(isFront ? -Vector3.UnitZ : Vector3.UnitZ, cut.Turn) * Portal;
        for (int i = 0; i < steps; i++)
        {
            Vector3 a = inner[i].On(cut), b = inner[i + 1].On(cut), c = outer[i + 1].On(cut), d = outer[i].On(cut);
            if (isFront)
                (a, b, c, d) = (b, a, d, c);
            mesh.Quad(a + ahead, b + ahead, c + ahead, d + ahead);
            mesh.Quad(d + ahead, c + ahead, c - ahead, d - ahead);
            mesh.Quad(b + ahead, a + ahead, a - ahead, b - ahead, 0.7f);
        }
    }
}
