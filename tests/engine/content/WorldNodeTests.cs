/*
 * Loads scenes whose nodes get a shape, a model or a rectangle and checks where they end up and
 * what they show. The early tests place things on roads and land, including scattered copies that
 * are left out where they don't fit. The middle ones follow meshes and colours through templates
 * and models, and the last works out rectangles on a canvas by hand. Two of them need the game's
 * models and call UseRealModels before loading.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.UI;

namespace Tumble.Tests.Content;

/// <summary>Nodes that bring their looks with them: shapes, models, and rectangles on a canvas.</summary>
public class WorldNodeTests : ContentTest
{
    [Fact]
    public void Things_stand_on_roads_and_land()
    {
        var scene = Load("""
            { "name": "Slope", "at": [0, 40, -100], "shape": { "type": "Road", "sections": [ { "length": 10 }, { "length": 0.001, "slope": 30 }, { "length": 80 } ] } },
            { "name": "Land", "shape": { "type": "Land", "size": [200, 200], "road": "../Slope", "roadLength": 60,
                                         "hills": [ { "at": [0, 60], "radius": [40, 40], "height": 3, "rough": 0 } ] } },
            { "name": "Trigger", "on": "/Slope", "at": [0, 1, 50] },
            { "name": "Flag", "on": "/Land", "at": [0, 0.5, 60] },
            { "name": "Wood", "children": [ { "name": "Pine", "on": "/Land", "repeat": { "count": 200, "within": [200, 0, 200], "apart": 2 } } ] }
            """);

        // 40 m down a slope of 30 degrees: 20 m lower, and a metre off the deck.
        var trigger = At(scene, "Trigger").Transform;
        // Place 50 along the road is 10 on the flat and 40 down the slope. The height is 40 - 20
        // plus cos 30 for the metre off the deck, which tilts with the road and so also moves the
        // trigger 0.5 along Z.
        Assert.Equal((20 + MathF.Cos(MathF.PI / 6), -90 + 40 * MathF.Cos(MathF.PI / 6) + 0.5f), (trigger.Position.Y, trigger.Position.Z), new Near(0.02f));
        Assert.Equal(30, trigger.Euler.X, 0.1f);
        // The flag stands over the middle of the hill: 3 of height and its own 0.5.
        Assert.Equal(3.5f, At(scene, "Flag").Transform.Position.Y, 0.01f);
        var pines = At(scene, "Wood").Children;
        // Fewer than the 200 asked for, since places on the road are given up and not moved. Near
        // the middle line pines may stand only beyond Z -36, where the road has left the land.
        Assert.InRange(pines.Count, 20, 199);
        Assert.All(pines, p => Assert.True(p.Transform.Position.Y > 0.4f && (MathF.Abs(p.Transform.Position.X) > 8 || p.Transform.Position.Z > -36)));
    }

    [Fact]
    public void Loose_things_are_strewn_only_where_they_come_to_rest()
    {
        UseRealModels();
        // The hill has steep sides and the shed, 12 times a crate's size, stands in the way, so
        // many of the 100 places are no good for a loose crate.
        var scene = Load("""
            { "name": "Land", "shape": { "type": "Land", "size": [120, 120], "hills": [ { "radius": [50, 50], "height": 14, "flat": 0.5, "rough": 0 } ] } },
            { "name": "Shed", "model": "crate", "on": "/Land", "scale": 12, "BoxCollider": {} },
            { "name": "Crates", "children": [ { "name": "Crate", "model": "crate", "on": "/Land", "Body": {}, "BoxCollider": {}, "repeat": { "count": 100, "within": [80, 0, 80], "apart": 4, "seed": 2 } } ] }
            """);

        Seconds(2);

        var crates = At(scene, "Crates").Children;
        Assert.InRange(crates.Count, 20, 80);
        // A crate that was put on a slope or inside something would still be sliding or falling
        // after two seconds.
        Assert.All(crates, static crate => Assert.True(crate.Get<Body>()!.IsAsleep, $"{crate} at {crate.Transform.Position} is still awake"));
    }

    [Fact]
    public void Equal_shapes_share_their_mesh_and_a_template_can_leave_numbers_open()
    {
        Write("common/templates/crate.json", """{ "params": { "paint": "#FF0000" }, "shape": { "type": "Box", "size": [2, 2, 2], "colour": "$paint" } }""");
        var scene = Load("""
            { "use": "crate" }, { "use": "crate" }, { "use": "crate", "with": { "paint": "#0000FF" } }, { "use": "crate", "shape": { "size": [1, 1, 1] } }
            """);

        var meshes = scene.Roots.Select(r => r.Get<MeshRenderer>()!.Mesh!).ToList();

        // The very same mesh, not just an equal one: two uses with equal numbers share it.
        Assert.Same(meshes[0], meshes[1]);
        // A vertex colour has red in its lowest byte and alpha in its highest, so #FF0000 reads
        // 0xFF0000FF and #0000FF reads 0xFFFF0000.
        Assert.Equal([0xFF0000FFu, 0xFFFF0000u, 0xFF0000FFu], meshes.Skip(1).Select(m => m.Vertices[0].Colour));
        // The last crate gives only a size; the type and the paint still come from the template.
        Assert.Equal(1, meshes[3].Bounds.Size.X, 0.01f);
    }

    [Fact]
    public void Colours_that_a_template_deals_out_are_those_of_its_user()
    {
        // "own" takes its first value from another parameter, which has to be looked up for each
        // user: red for one fence, blue for the other.
        Write("common/templates/fence.json", """
            { "params": { "paint": "#FF0000" }, "children": [ { "name": "Post", "repeat": { "count": 2, "each": { "own": ["$paint", "#00FF00"] } }, "shape": { "type": "Box", "size": [1, 1, 1], "colour": "$own" } } ] }
            """);
        var scene = Load("""{ "use": "fence" }, { "use": "fence", "with": { "paint": "#0000FF" } }""");

        Assert.Equal([0xFF0000FFu, 0xFF00FF00u, 0xFFFF0000u, 0xFF00FF00u], scene.Roots.SelectMany(r => r.Children).Select(post => post.Get<MeshRenderer>()!.Mesh!.Vertices[0].Colour));
    }

    [Fact]
    public void A_model_brings_a_node_for_each_part()
    {
        UseRealModels();
        // "parts" goes to the parts of the model and "change" to one of them, which wins: DoorL is
        // tagged "door" where Hull keeps "part". The paint written on the root reaches the parts.
        var scene = Load("""
            { "model": "small_car", "MeshRenderer": { "paint": "#00FF00" }, "parts": { "tag": "part", "MeshCollider": {} }, "change": { "DoorL": { "tag": "door", "MeshRenderer": { "castsShadow": false } } } },
            { "name": "Box", "model": "crate" },
            { "model": "smal_car", "name": "X" }
            """);
        ExpectError("there is no model \"smal_car\"; did you mean \"small_car\"?");

        var door = At(scene, "small_car/DoorL");
        Assert.Equal(("door", false, 1f), (door.Tag, door.Get<MeshRenderer>()!.castsShadow, door.Get<MeshRenderer>()!.paint.G));
        var hull = At(scene, "small_car/Hull");
        Assert.Equal(("part", 1f), (hull.Tag, hull.Get<MeshRenderer>()!.paint.G));
        Assert.Same(hull.Get<MeshRenderer>()!.Mesh, hull.Get<MeshCollider>()!.Mesh);
        // With a node for each part the root draws nothing itself, while the crate's mesh sits on
        // its own node.
        Assert.Null(At(scene, "small_car").Get<MeshRenderer>());
        Assert.NotNull(At(scene, "Box").Get<MeshRenderer>()!.Mesh);
    }

    [Fact]
    public void Below_a_canvas_nodes_are_rectangles_by_the_designs_numbers()
    {
        // "box" is left, top, width and height, counted from the top left corner, and "fill" is
        // the distance from the left, top, right and bottom edges.
        var scene = Load("""
            { "name": "Canvas", "Canvas": {}, "children": [
              { "name": "Board", "children": [
                { "name": "Key", "box": [48, 1648, 984, 188], "mirrors": true, "children": [ { "name": "Icon", "size": [100, 80], "at": [-30, 10] } ] },
                { "name": "Foot", "fill": [10, 1720, 10, 0] },
                { "name": "Corner", "anchors": [1, 1, 1, 1], "pivot": [1, 1], "size": [50, 50] },
                { "name": "Row", "box": [0, 100, 200, 50], "repeat": { "count": 3, "step": [0, 60] } } ] } ] }
            """);
        var board = (RectTransform)At(scene, "Canvas/Board").Transform;

        Assert.Equal(new Vector2(1080, 1920), board.Size);
        // World corners count up from the bottom: 1920 - 1648 - 188 = 84.
        Assert.Equal((48f, 84f, 984f, 188f), Box("Key"));
        // Without a box the icon hangs from its parent's middle, at 48 + 984 / 2 = 540; half its
        // own size leads to the lower left corner.
        Assert.Equal((540f - 30 - 50, 84f + 94 + 10 - 40, 100f, 80f), Box("Key/Icon"));
        Assert.Equal((10f, 0f, 1060f, 200f), Box("Foot"));
        Assert.Equal((1030f, 1870f, 50f, 50f), Box("Corner"));
        // Below a canvas the step of 60 goes down like the box's own numbers, so copy 2 lies 120
        // lower than the first.
        Assert.Equal((0f, 1920f - 100 - 120 - 50, 200f, 50f), Box("Row2"));
        Assert.True(((RectTransform)At(scene, "Canvas/Board/Key").Transform).Mirrors);

        (float, float, float, float) Box(string path)
        {
            var rect = (RectTransform)At(scene, "Canvas/Board/" + path).Transform;
            Span<Vector3> corners = stackalloc Vector3[4];
            rect.GetWorldCorners(corners);
            return (corners[0].X, corners[0].Y, rect.Size.X, rect.Size.Y);
        }
    }

    sealed class Near(float by) : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < by && MathF.Abs(a.Item2 - b.Item2) < by;
        /// <summary>
        /// Equal for all pairs, because two that are near enough to count as equal must not differ
        /// in their hash.
        /// </summary>
        public int GetHashCode((float, float) v) => 0;
    }
}
