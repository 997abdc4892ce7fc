/*
 * Checks what a DrawList and a ShadowLists gather from the renderers in the scene: what is left
 * out, how the rest is grouped and ordered, which mesh stands in at a distance and what each
 * instance carries. Most tests place triangles with Put, call Build and read Groups, whose First
 * and Count point into Instances. DrawList.BeginPicture comes before the lists of a new picture
 * are built, and several lists may share one picture. The camera stands at the origin and looks
 * along +Z, so a larger Z is farther away.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Tests.Drawing;

public class DrawListTests : EngineTest
{
    static readonly Fineness fine = new(Smallest: 0, PlainBelow: 0.1f);

    readonly DrawList list = new();
    readonly Camera camera;

    public DrawListTests() => camera = new SceneObject("Eye").Add<Camera>();

    /// <summary>A triangle that reaches a metre from its origin.</summary>
    static Mesh Triangle(string name = "Triangle", params string[] slots) =>
        new(name, [new(new(-1, -1, 0), -Vector3.UnitZ, Colour.White), new(new(0, 1, 0), -Vector3.UnitZ, Colour.White), new(new(1, -1, 0), -Vector3.UnitZ, Colour.White)], [0, 1, 2]) { Slots = slots };

    static MeshRenderer Put(Mesh mesh, Vector3 at)
    {
        var o = new SceneObject(mesh.Name);
        o.Transform.LocalPosition = at;
        var renderer = o.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        return renderer;
    }

    /// <summary>
    /// Begins a new picture each time, so a test can move or repaint something and build again to
    /// see the change.
    /// </summary>
    void Build()
    {
        DrawList.BeginPicture();
        list.Build(camera.View, fine);
    }

    [Fact]
    public void What_can_be_seen_is_grouped_by_mesh()
    {
        Mesh tree = Triangle("Tree"), rock = Triangle("Rock");
        Put(tree, new(0, 0, 5));
        Put(rock, new(1, 0, 6));
        var moving = Put(tree, new(-1, 0, 7));
        Put(tree, new(0, 0, -5));
        Put(tree, new(0, 0, 8)).Enabled = false;

        Build();
        // The tree at Z = -5 is behind the eye and the one at 8 is switched off, which leaves two
        // trees and one rock.
        Assert.Equal([(tree, 2), (rock, 1)], list.Groups.ToArray().Select(g => (g.Mesh, g.Count)));
        // Row2.W is the Z of the instance's place, so the slice that starts at First must hold the
        // trees at 5 and 7.
        Assert.Equal([5, 7], list.Instances.Slice(list.Groups[0].First, 2).ToArray().Select(i => i.Row2.W));

        moving.Transform.LocalPosition = new(0, 0, -9);
        Build();
        Assert.Equal(1, list.Groups[0].Count);
    }

    [Fact]
    public void The_nearest_are_drawn_first_but_see_through_bodies_keep_their_order()
    {
        Put(Triangle("Wrist"), new(0, 0, 4)).surface = Surface.XRay;
        Put(Triangle("Hand"), new(0, 0, 3)).surface = Surface.XRay;
        Put(Triangle("Hill"), new(0, 0, 9));
        Put(Triangle("Tree"), new(0, 0, 5));

        Build();
        // Solid bodies come first, from near to far. Wrist and Hand follow in the order they were
        // added; sorted by distance, Hand at 3 would come before Wrist at 4.
        Assert.Equal(["Tree", "Hill", "Wrist", "Hand"], list.Groups.ToArray().Select(g => g.Mesh.Name));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]   // a word that stays readable in a mirrored world
    public void What_faces_the_eye_is_seen_also_when_its_scale_mirrors_it(float scale)
    {
        Put(Triangle(), new(0, 0, 5)).Transform.LocalScale = new(scale, 1, 1);
        Build();
        var mesh = list.Groups[0].Mesh;
        // Unscaled, the edges (1, 2) and (2, 0) give Z = 1 * 0 - 2 * 2 = -4, which faces the eye.
        // A scale of -1 makes it +4, so the list has to hand out a mesh with its corners in the
        // opposite order.
        var corners = mesh.Indices[..3].Select(i => mesh.Vertices[i].Position * new Vector3(scale, 1, 1)).ToArray();
        Assert.True(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]).Z < 0);
        Assert.True(scale * mesh.Vertices[0].NormalVector.Z < 0, "Lit from behind");   // who draws turns normals by the cofactors, which a mirror turns over
    }

    [Fact]
    public void All_parts_of_a_model_turn_plain_at_the_same_distance()
    {
        Mesh lamp = Triangle("Lamp"), plain = Triangle("Plain lamp");
        lamp.Far = plain;
        // The radius of the whole model counts and not that of this one part, so that its parts
        // change together. Seen from the eye, radius to distance is 3 / 30 = 0.1 at first and 3 /
        // 100 = 0.03 later.
        lamp.WholeRadius = 3;
        var renderer = Put(lamp, new(0, 0, 30));

        Build();
        Assert.Same(lamp, list.Groups[0].Mesh);
        renderer.Transform.LocalPosition = new(0, 0, 100);
        Build();
        Assert.Same(plain, list.Groups[0].Mesh);
    }

    [Fact]
    public void What_is_smaller_in_the_picture_has_fewer_triangles()
    {
        var tree = Triangle("Tree");
        tree.Plainer = [Triangle("Tree from here")];
        tree.Far = Triangle("Plain tree");
        tree.Far.Plainer = [Triangle("Half as large"), Triangle("A quarter")];
        var renderer = Put(tree, new(0, 0, 1));

        var seen = new List<string>();
        // Walks away in steps of a tenth and notes a name when it differs from the last one, so a
        // mesh that came back later would show up twice. "Plain tree" isn't expected: where Far
        // takes over, its own plainer meshes are already chosen.
        for (float distance = 1; distance < 400; distance *= 1.1f)
        {
            renderer.Transform.LocalPosition = new(0, 0, distance);
            Build();
            if (list.Groups.Length > 0 && list.Groups[0].Mesh.Name is var name && seen.LastOrDefault() != name)
                seen.Add(name);
        }
        Assert.Equal(["Tree", "Tree from here", "Half as large", "A quarter"], seen);
    }

    [Fact]
    public void Paint_and_tint_reach_the_instance()
    {
        var renderer = Put(Triangle(), new(0, 0, 5));

        renderer.paint = new Colour(0, 1, 0);
        Build();
        // An alpha of -1 tells paint from a tint, which brings its own alpha and here takes the
        // place of the paint.
        Assert.Equal(new Vector4(0, 1, 0, -1), list.Instances[0].Tint);
        renderer.tint = new Colour(1, 0, 0, 0.5f);
        Build();
        Assert.Equal(new Vector4(1, 0, 0, 0.5f), list.Instances[0].Tint);
    }

    [Fact]
    public void Materials_change_single_slots()
    {
        var renderer = Put(Triangle("Car", "paint", "lamp"), new(0, 0, 5));
        renderer.paint = new Colour(0, 0, 1);
        renderer.OwnMaterial(1).glow = 0.5f;
        renderer.OwnMaterial(1).colour = new Colour(0.2f, 0.2f, 0.2f);

        Build();

        Assert.Equal(Shading.WithMaterials, list.Groups[0].Shading);
        // With materials, Tint.X holds the number of a row in Slots instead of a colour. A row has
        // SlotsInRow entries, and slot n is found n entries after its start.
        int row = (int)list.Instances[0].Tint.X * DrawList.SlotsInRow;
        // Slot 0 has no material yet and takes the renderer's paint, which goes into the second
        // vector. Slot 1 has its colour in the first vector and its glow in W of the second.
        Assert.Equal(new SlotLook(new(0, 0, 0, 1), new(0, 0, 1, 0)), list.Slots[row]);
        Assert.Equal(new SlotLook(new(0.2f, 0.2f, 0.2f, 1), new(0, 0, 0, 0.5f)), list.Slots[row + 1]);

        // One slot with an alpha below 1 is enough to turn the whole group to Faded.
        renderer.OwnMaterial(0).colour = new Colour(1, 1, 1, 0.3f);
        Build();
        Assert.Equal(Shading.Faded, list.Groups[0].Shading);
    }

    [Fact]
    public void Shadows_of_what_stands_are_kept_until_it_moves()
    {
        var house = Put(Triangle("House"), new(0, 0, 5));
        var car = Put(Triangle("Car"), new(12, 0, 5));
        var lists = new ShadowLists();
        // Looks straight down on 60 by 60 metres, so a metre on the ground is 1 / 30 in the
        // coordinates of this view.
        var sun = new View(default, Matrix4x4.CreateLookToLeftHanded(new(0, 50, 0), -Vector3.UnitY, Vector3.UnitZ), Matrix4x4.CreateOrthographicLeftHanded(60, 60, 0, 100));
        var finer = Bounds.Empty;
        // Pushes the car on before each build, so it counts as moving while the house stands. The
        // result tells whether the shadows of what stands must be drawn again.
        bool Look(bool hasMoved = false)
        {
            car.Transform.LocalPosition += new Vector3(0.1f, 0, 0);
            DrawList.BeginPicture();
            return lists.Build(sun, 0, hasMoved, finer);
        }

        Look();
        Assert.True(Look(hasMoved: true));
        Assert.Equal("House", Assert.Single(lists.Standing.Groups.ToArray()).Mesh.Name);
        Assert.Equal("Car", Assert.Single(lists.Moving.Groups.ToArray()).Mesh.Name);
        Assert.False(Look());
        Vector3 carAt = Vector3.Transform(car.Transform.Position, sun.Matrix), houseAt = Vector3.Transform(house.Transform.Position, sun.Matrix);
        // Adding a place that the tiles already cover changes nothing, which shows that the car is
        // covered and the house isn't.
        Assert.Equal(lists.MovingTiles, lists.MovingTiles.With(carAt, carAt));
        Assert.NotEqual(lists.MovingTiles, lists.MovingTiles.With(houseAt, houseAt));

        house.Transform.LocalPosition += Vector3.UnitX;
        Assert.True(Look());
        // The house joins the car among the moving in the picture in which it was pushed, and it
        // stays there for the next ones.
        Assert.Equal(2, lists.Moving.Groups.Length);
        Assert.False(Look());

        // A finer map has the car, and keeps its own shadows.
        var own = new ShadowLists(1);
        Assert.True(own.Build(sun, 0, hasMoved: true, Bounds.Empty));
        Assert.False(Look());
        var car1 = Vector3.Transform(car.Transform.Position, sun.Matrix);
        // The car reaches about 1.41 metres from its middle, or 0.047 in this view, so a margin of
        // 0.1 holds all of it and this list can leave it out.
        finer = new(car1 - new Vector3(0.1f, 0.1f, 1), car1 + new Vector3(0.1f, 0.1f, 1));
        Look();
        Assert.Equal("House", Assert.Single(lists.Moving.Groups.ToArray()).Mesh.Name);
        // This box begins at the car's middle and holds a part of it, so the car has to stay in
        // the coarser list too.
        finer = new(car1, car1 + Vector3.One);
        Look();
        Assert.Equal(2, lists.Moving.Groups.Length);
    }

    [Fact]
    public void A_steady_picture_allocates_nothing()
    {
        for (int i = 0; i < 300; i++)
            Put(Triangle(), new(i % 7 - 3, i % 5 - 2, 10 + i % 11)).OwnMaterial(0).glow = i % 2;
        var effects = new EffectList();
        new SceneObject("Smoke").Add<ParticleSystem>().rate = 200;
        new SceneObject("Trail").Add<Trail>();
        // A frame, the draw list and the effects are measured together, with materials, particles
        // and a trail in the scene.
        Assert.Equal(0, Allocated(() =>
        {
            Frames(1);
            Build();
            effects.Build(camera.View);
        }));
    }
}
