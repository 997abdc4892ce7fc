/*
 * Checks the meshes that shapes build by measuring them: their bounds, the volume they enclose,
 * the area they cover and the side their triangles face. Bodies supplies the solid shapes with
 * sizes worked out by hand, while roads and tracks have tests of their own. The last test turns to
 * the cache of shades, switching Folders.Cache between two folders to force a read from disk.
 */
using System.Numerics;
using Tumble.Content.Shapes;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Storage;

namespace Tumble.Tests.Content;

public class ShapeTests
{
    /// <summary>
    /// Each row has a shape, its lowest and highest corner, and its volume; the shapes stand on
    /// height 0. The second box asks for a rounding of 0.5 at a width of 0.2, so the rounding has
    /// to be held within the size. The wedge is half of 4 * 2 * 6, and the last capsule is a
    /// cylinder of length 2 plus a ball of radius 0.5.
    /// </summary>
    public static TheoryData<Shape, Vector3, Vector3, float> Bodies => new()
    {
        { new Box { size = new(2, 1, 3), round = 0.1f }, new(-1, 0, -1.5f), new(1, 1, 1.5f), 6 },
        { new Box { size = new(0.2f, 9, 30), round = 0.5f }, new(-0.1f, 0, -15), new(0.1f, 9, 15), 54 },
        { new Box { size = new(2, 1, 3), round = 0 }, new(-1, 0, -1.5f), new(1, 1, 1.5f), 6 },
        { new Wedge { size = new(4, 2, 6), round = 0.001f }, new(-2, 0, -3), new(2, 2, 3), 24 },
        { new Cylinder { radius = 1, height = 2 }, new(-1, 0, -1), new(1, 2, 1), 2 * MathF.PI },
        { new Capsule { radius = 1, height = 2 }, new(-1, 0, -1), new(1, 2, 1), 4 / 3f * MathF.PI },
        { new Capsule { radius = 0.5f, height = 3 }, new(-0.5f, 0, -0.5f), new(0.5f, 3, 0.5f), 0.25f * MathF.PI * 2 + MathF.PI / 6 },
    };

    [Theory]
    [MemberData(nameof(Bodies))]
    public void Bodies_fill_their_size_and_look_outwards_everywhere(Shape shape, Vector3 min, Vector3 max, float volume)
    {
        var mesh = Assert.Single(shape.Pieces());

        Assert.Equal(min, mesh.Bounds.Min, new Near(0.03f));
        Assert.Equal(max, mesh.Bounds.Max, new Near(0.03f));
        float sum = 0;
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vertex a = mesh.Vertices[mesh.Indices[i]], b = mesh.Vertices[mesh.Indices[i + 1]], c = mesh.Vertices[mesh.Indices[i + 2]];
            var outwards = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            // Adds the signed volume of the tetrahedron between the origin and this triangle. Over
            // a closed mesh the parts outside cancel out, leaving the volume; triangles wound the
            // wrong way would lower it.
            sum += Vector3.Dot(a.Position, outwards) / 6;
            // The winding has to agree with the normals. The small negative limit lets triangles
            // with almost no area pass.
            Assert.True(Vector3.Dot(outwards, a.NormalVector + b.NormalVector + c.NormalVector) >= -1e-5f, $"Triangle {i / 3} looks inwards");
        }
        // Rounded edges and flat facets take some volume away, so the range reaches further down
        // than up.
        Assert.InRange(sum, volume * 0.9f, volume * 1.01f);
    }

    [Fact]
    public void A_track_may_widen_on_the_spot()
    {
        // A section of length 0 changes the width at once. Position 12 lies past the end at 10 and
        // gives the last width, 5.
        var track = Track.Of([new Section { length = 0, width = 20 }, new Section { length = 10 }, new Section { length = 0, width = 5 }], 10);

        Assert.Equal((20, 5), (track.At(0).Width, track.At(12).Width));
        Assert.Equal(new Vector3(0, 0, 4), track.At(4).Middle, new Near(0.001f));
    }

    [Fact]
    public void A_deck_of_plates_covers_what_a_plain_one_does()
    {
        static float Covered(float plates)
        {
            float area = 0;
            foreach (var mesh in new Road { plates = plates, chevrons = 0, rails = false, sections = [new() { length = 30, slope = 20, turn = 30 }, new() { length = 31 }] }.Pieces(standsStill: true))
                for (int i = 0; i < mesh.Indices.Length; i += 3)
                {
                    Vector3 a = mesh.Vertices[mesh.Indices[i]].Position, b = mesh.Vertices[mesh.Indices[i + 1]].Position, c = mesh.Vertices[mesh.Indices[i + 2]].Position;
                    // Half of the cross product's Y is the triangle's area seen from above.
                    // Triangles that face down count as 0, or the underside would cancel the deck.
                    area += MathF.Max(0, Vector3.Cross(b - a, c - a).Y) / 2;
                }
            return area;
        }
        Assert.Equal(Covered(0), Covered(1.7f), 0.5f);
    }

    /// <summary>
    /// Without rails the shoulder adds its width: 5 + 2 = 7. With rails the reach is 5.45 in spite
    /// of a shoulder of 2.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 5)]
    [InlineData(false, 2, 7)]
    [InlineData(true, 2, 5.45f)]
    public void A_road_reaches_as_far_for_wheels_as_for_the_eye_and_looks_outwards(bool rails, float shoulder, float reach)
    {
        var road = new Road { rails = rails, shoulder = shoulder, chevrons = 0, sections = [new() { length = 30 }] };
        var mesh = Assert.Single(road.Pieces(standsStill: true));

        Assert.Equal(reach, mesh.Bounds.Max.X, 0.01f);
        Assert.Equal(reach, road.SolidMesh()!.Bounds.Max.X, 0.01f);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vertex a = mesh.Vertices[mesh.Indices[i]], b = mesh.Vertices[mesh.Indices[i + 1]], c = mesh.Vertices[mesh.Indices[i + 2]];
            var outwards = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            Assert.True(Vector3.Dot(outwards, a.NormalVector + b.NormalVector + c.NormalVector) >= -1e-5f, $"Triangle {i / 3} looks inwards");
        }
    }

    [Fact]
    public void Shades_come_back_from_the_cache_and_a_cut_file_is_begun_anew()
    {
        string before = Folders.Cache, cache = Directory.CreateTempSubdirectory("shades").FullName;
        // Builds the box with the test's cache in use. When isLater is true it goes through the
        // former cache first, so that the result can't come from memory.
        Vertex[] Make(float width, bool isLater)
        {
            Folders.Cache = isLater ? before : cache;
            _ = new Box().Pieces().First();   // another cache is open: the next look reads the file
            Folders.Cache = cache;
            return new Box { size = new(width, 1, 3), colour = Colour.Black }.Pieces().First().Vertices;
        }
        try
        {
            var fresh = Make(2, isLater: false);
            string file = Directory.GetFiles(cache).Single();
            long size = new FileInfo(file).Length;

            Assert.Equal(fresh, Make(2, isLater: true));
            // An unchanged length shows that the shades were found in the file and not added a
            // second time.
            Assert.Equal(size, new FileInfo(file).Length);

            // Without its last byte the file ends in the middle of an entry. The box must still
            // come out right, and what is stored afterwards must be readable again.
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..^1]);
            Assert.Equal(fresh, Make(2, isLater: true));
            Make(5, isLater: true);
            Assert.Equal(fresh, Make(2, isLater: true));
        }
        finally
        {
            Folders.Cache = before;
            Directory.Delete(cache, recursive: true);
        }
    }

    sealed class Near(float by) : IEqualityComparer<Vector3>
    {
        public bool Equals(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < by;
        /// <summary>
        /// Values that are near each other count as equal and so need equal hashes; a constant is
        /// the simple way to ensure that.
        /// </summary>
        public int GetHashCode(Vector3 v) => 0;
    }
}
