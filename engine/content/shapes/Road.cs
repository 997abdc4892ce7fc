using System.Numerics;
using Tumble.Maths;

namespace Tumble.Content.Shapes;

/// <summary>The game's track: a violet deck between white rails, with yellow chevrons that point ahead.</summary>
public sealed class Road : TrackShape
{
    const float RailWidth = 0.45f, RailTop = 0.55f, Depth = 0.6f, Lift = 0.03f;

    /// <summary>Metres from one pair of chevrons to the next; 0 leaves them out.</summary>
    public float chevrons = 12;

    /// <summary>Metres from one plate of the deck to the next: every second one is darker, so that one sees how fast it goes by. 0 leaves the deck plain.</summary>
    public float plates;

    /// <summary>Whether it has rails at its sides.</summary>
    public bool rails = true;

    /// <summary>Metres by which its sides lean out on their way down, so that who left the road can drive back up. Rails stand straight.</summary>
    public float shoulder;

    /// <summary>Whether it ends in the air: then its rails carry yellow balls there.</summary>
    public bool lip;

    /// <summary>Metres from one pair of legs to the next; 0 leaves them out.</summary>
    public float legs;

    /// <summary>The height at which the legs stand, from the road's origin.</summary>
    public float floor = -10;

    /// <summary>The paint of rails and legs, of chevrons and balls, and of the lines along the sides.</summary>
    public Colour trim = Colour.White, marks = Colour.Parse("FFC61A"), lines = Colour.Parse("5A3DE2");

    /// <summary>Where its right side ends below, from the deck's edge: for the eye as for wheels.</summary>
    Vector2 Foot => new(rails ? 0 : shoulder, -Depth);

    public Road() => colour = Colour.Parse("6A4DF5");

    private protected override void Draw(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar)
    {
        DrawDeck(mesh, cuts, isFar);
        DrawChevrons(mesh, cuts, isFar);
        mesh.colour = trim;
        if (rails)
            foreach (int side in Sides)
                mesh.AddBar(cuts, Rail(side, isFar), side);
        if (legs > 0)
            DrawLegs(mesh, cuts);
        mesh.colour = marks;
        if (lip && rails && cuts[^1] == Track.Cuts[^1])
            foreach (int side in Sides)
                DrawBall(mesh, cuts[^1], side);
    }

    static readonly int[] Sides = [-1, 1];

    void DrawDeck(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar)
    {
        var up = Vector2.UnitY;
        if (isFar)
            DrawPlates(mesh, cuts, new Rim(-1, Vector2.Zero, up), new Rim(1, Vector2.Zero, up));
        else
        {
            // In the shade of the rails, then the lines, then the open road with a few points across.
            mesh.AddStrip(cuts, new Rim(-1, Vector2.Zero, up, 0.7f), new Rim(-1, new(0.3f, 0), up, 0.95f));
            DrawPlates(mesh, cuts, new Rim(-1, new(0.55f, 0), up), new Rim(-0.4f, Vector2.Zero, up),
                new Rim(0.4f, Vector2.Zero, up), new Rim(1, new(-0.55f, 0), up));
            mesh.AddStrip(cuts, new Rim(1, new(-0.3f, 0), up, 0.95f), new Rim(1, Vector2.Zero, up, 0.7f));
            mesh.colour = lines;
            mesh.AddStrip(cuts, new Rim(-1, new(0.3f, 0), up), new Rim(-1, new(0.55f, 0), up));
            mesh.AddStrip(cuts, new Rim(1, new(-0.55f, 0), up), new Rim(1, new(-0.3f, 0), up));
        }
        mesh.colour = Foot.X > 0 ? colour : lines;
        Vector2 right = Foot, left = new(-right.X, right.Y), aside = Vector2.Normalize(new(Depth, right.X));
        mesh.AddStrip(cuts, new Rim(1, right, -up, 0.8f), new Rim(-1, left, -up, 0.8f));
        if (!rails)
        {
            mesh.AddStrip(cuts, new Rim(-1, left, aside with { X = -aside.X }), new Rim(-1, Vector2.Zero, aside with { X = -aside.X }));
            mesh.AddStrip(cuts, new Rim(1, Vector2.Zero, aside), new Rim(1, right, aside));
        }
        ReadOnlySpan<Rim> edge = [new(-1, left, up), new(-1, Vector2.Zero, up), new(1, Vector2.Zero, up), new(1, right, up)];
        if (cuts[0] == Track.Cuts[0])
            mesh.AddEnd(cuts[0], edge, isFront: true);
        if (cuts[^1] == Track.Cuts[^1])
            mesh.AddEnd(cuts[^1], edge, isFront: false);
        mesh.colour = colour;
    }

    /// <summary>The open road, plate by plate.</summary>
    void DrawPlates(MeshBuilder mesh, IReadOnlyList<Cut> cuts, params ReadOnlySpan<Rim> rims)
    {
        if (plates <= 0)
        {
            mesh.AddStrip(cuts, rims);
            return;
        }
        var darker = Colour.Mix(colour, Colour.Black, 0.16f);
        float start = cuts[0].Distance, end = cuts[^1].Distance;
        for (int plate = (int)(start / plates); plate * plates < end; plate++)
        {
            float from = MathF.Max(plate * plates, start), to = MathF.Min((plate + 1) * plates, end);
            mesh.colour = plate % 2 == 0 ? colour : darker;
            mesh.AddStrip([Track.At(from), .. cuts.Where(cut => cut.Distance > from && cut.Distance < to), Track.At(to)], rims);
        }
        mesh.colour = colour;
    }

    static Outline Rail(int side, bool isFar)
    {
        float left = side < 0 ? -RailWidth : 0;
        return new Outline([new(left, -Depth), new(left + RailWidth, -Depth), new(left + RailWidth, RailTop), new(left, RailTop)], isFar ? 0 : 0.14f);
    }

    /// <summary>Two arrows behind each other, so many metres apart, laid over the deck piece by piece so that they follow its bends.</summary>
    void DrawChevrons(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar)
    {
        if (chevrons <= 0)
            return;
        mesh.colour = marks;
        for (float at = chevrons / 2; at < Track.Length - 4; at += chevrons)
            if (at >= cuts[0].Distance && at < cuts[^1].Distance)
                for (int arrow = 0; arrow < 2; arrow++)
                    DrawChevron(mesh, at + arrow * 1.9f, isFar ? 1 : 3);
        mesh.colour = colour;
    }

    void DrawChevron(MeshBuilder mesh, float at, int pieces)
    {
        const float Long = 0.95f, Ahead = 1.15f;
        float reach = MathF.Min(2.4f, Track.At(at).Width * 0.3f);
        int first = mesh.Count;
        for (int row = 0; row < 2; row++)
            for (int i = -pieces; i <= pieces; i++)
            {
                float across = i / (float)pieces;
                var cut = Track.At(at + Ahead * (1 - MathF.Abs(across)) + row * Long);
                mesh.Add(cut.Point(across * reach, Lift), cut.Direction(Vector2.UnitY));
            }
        mesh.Join(first, 2, pieces * 2 + 1);
    }

    void DrawLegs(MeshBuilder mesh, IReadOnlyList<Cut> cuts)
    {
        const float Thick = 0.5f;
        for (float at = legs / 2; at < Track.Length; at += legs)
        {
            if (at < cuts[0].Distance || at >= cuts[^1].Distance)
                continue;
            var cut = Track.At(at);
            foreach (int side in Sides)
            {
                var top = cut.Point(side * (cut.Width / 2 - 0.4f), -Depth);
                if (top.Y > floor + 0.5f)
                    mesh.AddPost(top with { Y = floor }, top.Y - floor + 0.1f, Thick);
            }
        }
    }

    void DrawBall(MeshBuilder mesh, Cut end, int side)
    {
        const float Radius = 0.45f;
        var centre = end.Point(side * (end.Width / 2 + RailWidth / 2), RailTop + Radius * 0.6f);
        List<(Vector2, Vector2)> line = [.. Cylinder.Arc(Vector2.Zero, Radius, 90, -90)];
        mesh.AddTurned(line, 14, centre);
    }

    /// <summary>A closed body with no edge along the road but its sides: a wheel's ray on the edge of two triangles would hit neither.</summary>
    private protected override void DrawSolid(MeshBuilder mesh, IReadOnlyList<Cut> cuts)
    {
        Vector2 aside = new(RailWidth, 0), top = new(0, RailTop);
        var right = rails ? new[] { default, top, top + aside, Foot + aside } : [default, Foot];
        Rim[] loop = [.. right.Reverse().Select(p => new Rim(-1, new(-p.X, p.Y), default)), .. right.Select(p => new Rim(1, p, default))];
        mesh.AddStrip(cuts, [.. loop, loop[0]]);
        foreach (var (cut, isFront) in new[] { (cuts[0], true), (cuts[^1], false) })
        {
            mesh.AddEnd(cut, [loop[0], loop[right.Length - 1], loop[right.Length], loop[^1]], isFront);
            if (!rails)
                continue;
            mesh.AddEnd(cut, loop.AsSpan(0, 4), isFront);
            mesh.AddEnd(cut, loop.AsSpan(4, 4), isFront);
        }
    }
}
