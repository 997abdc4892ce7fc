using System.Numerics;
using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Physics;

namespace Tumble.Content.Shapes;

/// <summary>An island, a field or a mountain, seen from above an ellipse.</summary>
public sealed class Hill
{
    /// <summary>The hill's middle, in metres to the right and ahead of the land's origin.</summary>
    public Vector2 at;

    /// <summary>Metres from the middle to the shore, to the right and ahead.</summary>
    public Vector2 radius = new(30, 30);

    /// <summary>Metres of its top over the land's origin.</summary>
    public float height = 3;

    /// <summary>How much of it is level before it falls off: 0.8 is an island, -0.15 a round mountain.</summary>
    public float flat = 0.8f;

    /// <summary>Metres by which its surface goes up and down; the middle stays even.</summary>
    public float rough = 1;
}

/// <summary>
/// Green land with hills, shores and a hillside under a road; without them, a level field. Its origin is at the height of the water. The
/// atmosphere gives its colours: mown stripes on top, rock where it is steep.
/// </summary>
public sealed class Land : Shape
{
    /// <summary>Metres to the right and ahead that it covers, its origin in the middle.</summary>
    public Vector2 size = new(200, 200);

    /// <summary>Metres from one point of its surface to the next. Take more for what is far away.</summary>
    public float cell = 4;

    /// <summary>Metres over its origin where nothing stands: the bottom of the sea.</summary>
    public float floor = -5;

    public List<Hill> hills = [];

    /// <summary>The path of a node with a road, under which the land rises to a hillside.</summary>
    public string road = "";

    /// <summary>Metres from the road to where the hillside ends.</summary>
    public float roadside = 55;

    /// <summary>Metres of the road that lie on the land; from there on it needs legs. 0 is all of it.</summary>
    public float roadLength;

    /// <summary>The least metres and cells from one side of a piece to the other: what is out of sight isn't drawn, and what is far takes few draws.</summary>
    const int PieceSize = 64, PieceCells = 16;

    const float GapUnderRoad = 0.5f, Beach = 0.8f;

    /// <summary>What is bumped into may be coarser: over so many metres the ground bends by a centimetre.</summary>
    const float SolidCell = 4;

    /// <summary>A road as the land sees it.</summary>
    readonly record struct Line(Vector3[] Points, float Width);

    Line under;
    readonly List<Line> roads = [];

    /// <summary>Places in the shade of something that stands there: where, and how far it reaches.</summary>
    internal List<(Vector2 At, float Radius)> Shaded { get; } = [];

    /// <summary>Keeps what is strewn over the land off a road.</summary>
    /// <param name="toLand">Turns points of the road's node into points of the land's.</param>
    /// <param name="isUnder">Lets the land rise to it as well.</param>
    internal void Mind(TrackShape road, Matrix4x4 toLand, bool isUnder)
    {
        var line = new Line([.. road.Track.Cuts.Select(c => Vector3.Transform(c.Middle, toLand))], road.Track.Cuts.Max(c => c.Width));
        roads.Add(line);
        if (isUnder)
            under = line with { Points = line.Points[..road.Track.Cuts.Count(c => roadLength <= 0 || c.Distance <= roadLength)] };
    }

    public float HeightAt(float x, float z)
    {
        if (IsLevel)
            return 0;
        float height = floor;
        foreach (var hill in hills)
            height = MathF.Max(height, HeightOf(hill, x, z));
        if (under.Points is null)
            return height;
        var (distance, road) = Nearest(under, x, z);
        return distance < RoadEdge ? road - GapUnderRoad : MathF.Max(height, Hillside(distance, road, x, z));
    }

    bool IsLevel => hills.Count == 0 && under.Points is null;

    /// <summary>What lies lower is under water and needs no surface.</summary>
    float Lowest(float over) => IsLevel ? float.NegativeInfinity : floor + over;

    /// <summary>Whether something can stand there: on dry land that isn't steep, beside the road.</summary>
    internal bool IsGoodGround(float x, float z)
    {
        float here = HeightAt(x, z);
        return (IsLevel || here > Beach) && MathF.Abs(HeightAt(x + 1, z) - here) < 0.7f && MathF.Abs(HeightAt(x, z + 1) - here) < 0.7f
            && roads.TrueForAll(r => Nearest(r, x, z).Distance > r.Width / 2 + 4);
    }

    /// <summary>Whether what isn't rooted there stays upright, however tall it is.</summary>
    internal bool IsEven(float x, float z)
    {
        const float Foot = 2, Lean = 0.1f;
        return MathF.Abs(HeightAt(x + Foot, z) - HeightAt(x - Foot, z)) < 2 * Foot * Lean && MathF.Abs(HeightAt(x, z + Foot) - HeightAt(x, z - Foot)) < 2 * Foot * Lean;
    }

    float HeightOf(Hill hill, float x, float z)
    {
        float across = (x - hill.at.X) / hill.radius.X, ahead = (z - hill.at.Y) / hill.radius.Y;
        float distance = MathF.Sqrt(across * across + ahead * ahead);
        if (distance > 1.3f)
            return floor;
        float angle = MathF.Atan2(ahead, across);   // so that no shore is an ellipse
        float shore = distance * (1 + 0.07f * MathF.Sin(angle * 3 + hill.at.X) + 0.05f * MathF.Sin(angle * 5 + hill.at.Y));
        float top = hill.height + hill.rough * Waves(x, z) * Ease.Smooth(0, 1, Ease.Where(0.3f, 0.9f, distance));
        return floor + (top - floor) * Ease.Smooth(1, 0, Ease.Where(hill.flat, 1.12f, shore));
    }

    /// <summary>So near to the road's middle no hill may reach through it.</summary>
    float RoadEdge => under.Width / 2 + 1.5f;

    float Hillside(float distance, float road, float x, float z)
    {
        float bumps = Ease.Smooth(0, 1, Ease.Where(RoadEdge, 30, distance)) * (Waves(x, z) * 4.5f - 1);
        float fall = Ease.Smooth(0, 1, Ease.Where(20, roadside, distance)) * (road - floor) * 0.25f;
        float end = roadside * (1 + 0.12f * MathF.Sin(z * 0.05f) + 0.08f * MathF.Sin(x * 0.09f + 1));
        return floor + (road - GapUnderRoad + bumps - fall - floor) * Ease.Smooth(1, 0, Ease.Where(end * 0.75f, end, distance));
    }

    /// <summary>The distance to a road as seen from above, and the road's height there.</summary>
    static (float Distance, float Height) Nearest(Line road, float x, float z)
    {
        float best = float.PositiveInfinity, height = 0;
        for (int i = 1; i < road.Points.Length; i++)
        {
            Vector3 a = road.Points[i - 1], way = road.Points[i] - a;
            float k = Math.Clamp(((x - a.X) * way.X + (z - a.Z) * way.Z) / (way.X * way.X + way.Z * way.Z), 0, 1);
            var point = a + way * k;
            float distance = (point.X - x) * (point.X - x) + (point.Z - z) * (point.Z - z);
            if (distance < best)
                (best, height) = (distance, point.Y);
        }
        return (MathF.Sqrt(best), height);
    }

    static float Waves(float x, float z) => MathF.Sin(x * 0.07f + MathF.Sin(z * 0.05f) * 1.3f) * MathF.Cos(z * 0.06f + x * 0.02f);

    internal override IEnumerable<Mesh> Pieces(bool standsStill)
    {
        var heights = new Heights(this, cell);
        int perPiece = Math.Max(PieceCells, (int)(PieceSize / cell));
        for (int row = 0; row < heights.Rows - 1; row += perPiece)
            for (int column = 0; column < heights.Columns - 1; column += perPiece)
                if (heights.Build(column, row, perPiece, Lowest(0.5f)) is { Indices.Length: > 0 } piece)
                    yield return piece;
    }

    internal override Mesh? SolidMesh() => IsLevel ? null : new Heights(this, MathF.Max(cell, SolidCell)).Build(0, 0, int.MaxValue, Lowest(2));

    internal override void AddCollider(Node node, Mesh? solid)
    {
        const float Thickness = 4;   // nothing falls through that
        if (!IsLevel)
        {
            base.AddCollider(node, solid);
            return;
        }
        var collider = node.Need(typeof(BoxCollider));
        collider.Set(nameof(BoxCollider.Size), new Vector3(size.X, Thickness, size.Y));
        collider.Set(nameof(BoxCollider.Centre), new Vector3(0, -Thickness / 2, 0));
        collider.Set(nameof(BoxCollider.IsWelded), true);
    }

    /// <summary>The heights at all points of the surface, one more to each side for the slopes.</summary>
    sealed class Heights
    {
        readonly Land land;
        readonly float cell;
        readonly float[,] at;

        public int Columns { get; }
        public int Rows { get; }

        public Heights(Land land, float cell)
        {
            this.land = land;
            this.cell = cell;
            Columns = (int)MathF.Ceiling(land.size.X / cell) + 1;
            Rows = (int)MathF.Ceiling(land.size.Y / cell) + 1;
            at = new float[Columns + 2, Rows + 2];
            Parallel.For(0, Rows + 2, row =>
            {
                for (int column = 0; column < Columns + 2; column++)
                    at[column, row] = land.HeightAt(X(column - 1), Z(row - 1));
            });
        }

        float X(int column) => column * cell - land.size.X / 2;
        float Z(int row) => row * cell - land.size.Y / 2;
        float this[int column, int row] => at[column + 1, row + 1];

        /// <summary>A piece of the surface without what lies lower than that.</summary>
        public Mesh Build(int firstColumn, int firstRow, int cells, float lowest)
        {
            int columns = Math.Min(cells, Columns - 1 - firstColumn) + 1, rows = Math.Min(cells, Rows - 1 - firstRow) + 1;
            var mesh = new MeshBuilder(columns * rows) { gloss = 0 };
            for (int row = firstRow; row < firstRow + rows; row++)
                for (int column = firstColumn; column < firstColumn + columns; column++)
                {
                    var slope = new Vector3(this[column - 1, row] - this[column + 1, row], 2 * cell, this[column, row - 1] - this[column, row + 1]);
                    mesh.Add(new Vector3(X(column), this[column, row], Z(row)), Vector3.Normalize(slope), Open(X(column), Z(row)));
                }
            for (int row = 0; row < rows - 1; row++)
                for (int column = 0; column < columns - 1; column++)
                {
                    int c = firstColumn + column, r = firstRow + row, corner = row * columns + column;
                    if (MathF.Max(MathF.Max(this[c, r], this[c + 1, r]), MathF.Max(this[c, r + 1], this[c + 1, r + 1])) < lowest)
                        continue;
                    mesh.Triangle(corner, corner + columns, corner + columns + 1);
                    mesh.Triangle(corner, corner + columns + 1, corner + 1);
                }
            return mesh.Build(nameof(Land));
        }

        float Open(float x, float z)
        {
            const float Reach = 1.5f;
            float open = 1;
            foreach (var (place, radius) in land.Shaded)
            {
                float squared = Vector2.DistanceSquared(place, new Vector2(x, z));
                if (squared < Reach * Reach * radius * radius)
                    open *= 1 - 0.55f * Ease.Smooth(1, 0, Ease.Where(0.2f, Reach, MathF.Sqrt(squared) / radius));
            }
            return open;
        }
    }
}
