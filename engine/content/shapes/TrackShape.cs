using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Tumble.Content.Shapes;

/// <summary>Something drawn out along a line, which is given by sections or by the points that it runs through.</summary>
public abstract class TrackShape : Shape
{
    const float PieceLength = 40;

    /// <summary>Metres from side to side at the start.</summary>
    public float width = 10;

    /// <summary>Stretches of road, one after the other: how an even slope with soft bends is written.</summary>
    public List<Section> sections = [];

    /// <summary>Places in metres that the line runs through: for a track that follows its surroundings.</summary>
    public List<TrackPoint> points = [];

    /// <summary>For what is driven from the side: its middle is a line of ground for 2D bodies, and nothing in 3D.</summary>
    public bool flat;

    Track? track;

    public Track Track => track ??= points.Count > 1 ? Track.Through(points, width) : Track.Of(sections.Count > 0 ? sections : [new Section()], width);

    /// <summary>Draws one piece, fine or as a plain twin for the distance.</summary>
    private protected abstract void Draw(MeshBuilder mesh, IReadOnlyList<Cut> cuts, bool isFar);

    /// <summary>The whole as it is bumped into.</summary>
    private protected abstract void DrawSolid(MeshBuilder mesh, IReadOnlyList<Cut> cuts);

    internal override IEnumerable<Mesh> Pieces(bool standsStill)
    {
        var cuts = Track.Cuts;
        int pieces = Math.Max(1, (int)MathF.Round(Track.Length / PieceLength));
        for (int piece = 0, first = 0; piece < pieces; piece++)
        {
            int last = first + 1;
            while (last < cuts.Count - 1 && (piece == pieces - 1 || cuts[last].Distance < Track.Length * (piece + 1) / pieces))
                last++;
            var own = cuts.Skip(first).Take(last - first + 1).ToList();
            var near = Build(own, isFar: false);
            near.Far = Build([.. own.Where((_, i) => i % 3 == 0 || i == own.Count - 1)], isFar: true);
            yield return near;
            first = last;
            if (first >= cuts.Count - 1)
                break;
        }
    }

    internal override Mesh? SolidMesh()
    {
        if (flat)
            return null;
        var mesh = new MeshBuilder();
        DrawSolid(mesh, Track.Cuts);
        return mesh.Build(GetType().Name + " (solid)");
    }

    /// <summary>Tracks are laid end to end: joined to one surface, their seams stop nothing that slides over them.</summary>
    internal override void AddCollider(Node node, Mesh? solid)
    {
        if (flat)
        {
            node.Need(typeof(EdgeCollider2D)).Set(nameof(EdgeCollider2D.Points), Track.Cuts.Select(static cut => cut.Middle).ToArray());
            return;
        }
        base.AddCollider(node, solid);
        node.Need(typeof(MeshCollider)).Set(nameof(MeshCollider.IsWelded), true);
    }

    Mesh Build(IReadOnlyList<Cut> cuts, bool isFar)
    {
        var mesh = new MeshBuilder { colour = colour, gloss = gloss };
        Draw(mesh, cuts, isFar);
        return mesh.Build(GetType().Name);
    }
}
