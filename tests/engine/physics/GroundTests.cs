/*
 * Tests how bodies rest, slide and bounce on the ground, and how rays find it. Road and Slider
 * give a frictionless track made of separate pieces and crates to send along it; the other tests
 * lay down a single sheet, a strip of triangles or the plain Ground of PhysicsTest. The expected
 * speeds and places follow from simple mechanics, so changing a size, a speed or a duration means
 * working them out again.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

public class GroundTests : PhysicsTest
{
    /// <summary>A road of pieces laid edge to edge, half of them boxes and half meshes.</summary>
    static List<Collider> Road(bool isWelded)
    {
        var road = new List<Collider>();
        for (int i = 0; i < 20; i++)
        {
            // Piece i reaches from z = 3i - 1.5 to 3i + 1.5 with its top at height 0, so the whole
            // road ends at 58.5.
            var piece = Object($"Road {i}", new(0, -0.5f, i * 3));
            if (i % 2 == 0)
            {
                var box = piece.Add<BoxCollider>();
                (box.Size, box.IsWelded) = (new(12, 1, 3), isWelded);
                road.Add(box);
            }
            else
            {
                var mesh = piece.Add<MeshCollider>();
                (mesh.Mesh, mesh.IsWelded) = (BoxMesh(new(12, 1, 3)), isWelded);
                road.Add(mesh);
            }
            // Friction is the mean of both partners, so road and crate must both have none if the
            // crate is to keep its speed.
            road[^1].Grip = new Grip { Friction = 0 };
        }
        return road;
    }

    static Body Slider(float x, float speed)
    {
        // A crate one metre high starts a millimetre above the road, so it neither overlaps the
        // road nor drops noticeably.
        var crate = Crate(new(x, 0.501f, 0));
        crate.Get<Collider>()!.Grip = new Grip { Friction = 0 };
        crate.Velocity = new(0, 0, speed);
        return crate;
    }

    [Fact]
    public void Nothing_catches_on_the_seams_of_welded_ground()
    {
        Road(isWelded: true);
        var crates = new List<Body>();
        // The lanes are 1.5 m apart for crates 1 m wide, and the outermost stay within the 6 m to
        // either side. The fastest does 25 m/s and covers 50 m in the two seconds, so it is still
        // on the road at the end.
        for (int i = 0; i < 8; i++)
            crates.Add(Slider(-5.2f + i * 1.5f, 4 + i * 3));
        Seconds(2);
        for (int i = 0; i < crates.Count; i++)
            Near(4 + i * 3, crates[i].Velocity.Z, 0.2f);
    }

    [Fact]
    public void Thin_plates_dont_sink_through_ground_that_is_a_sheet()
    {
        var corners = new Vector3[] { new(-400, 0, -400), new(-400, 0, 400), new(400, 0, 400), new(400, 0, -400) };
        Object("Sheet", default).Add<MeshCollider>().Mesh =
            new Mesh("Sheet", [.. corners.Select(c => new Vertex(c, Vector3.UnitY, Colour.White))], [0, 1, 2, 0, 2, 3]);
        var plates = new List<Body>();
        // A seed makes the heights, turns and speeds the same on each run, so a failure can be
        // repeated.
        Dice.Seed(1);
        for (int i = 0; i < 400; i++)
        {
            // The plates form a grid of 20 by 20, 5 m apart; the integer division picks the row.
            var plate = Object("Plate", new(i % 20 * 5 - 50, Dice.Real(2, 20), i / 20 * 5 - 50));
            plate.Transform.Euler = new(Dice.Real(0, 360), 0, Dice.Real(0, 360));
            var hull = plate.Add<MeshCollider>();
            (hull.Mesh, hull.IsConvex) = (BoxMesh(new(0.95f, 0.04f, 0.55f)), true);
            // At 50 steps a second a plate falling at 40 m/s moves 0.8 m per step, twenty times
            // its own thickness. The sheet has no thickness at all, so a plate that slipped
            // through would simply fall on.
            var body = plate.Add<Body>();
            (body.Mass, body.Velocity, body.AngularVelocity) = (15, new(0, Dice.Real(-40, 0), Dice.Real(0, 40)), Dice.OnSphere() * 7);
            plates.Add(body);
        }
        Seconds(4);
        Assert.All(plates, plate => Assert.True(plate.Transform.Position.Y > -0.1f));
    }

    [Fact]
    public void Welded_ground_still_names_the_right_collider_and_a_piece_can_go()
    {
        var road = Road(isWelded: true);
        var crate = Slider(0.3f, 6);
        var ear = crate.Object.Add<Ear>();
        Seconds(1.5f);
        // After 1.5 s at 6 m/s the crate is at z = 9, on piece 3, which reaches from 7.5 to 10.5.
        // Names must be those of the single pieces, in the order in which the crate came to them.
        Assert.Equal(["hit Road 0", "hit Road 1", "hit Road 2", "hit Road 3"], ear.heard.Where(h => h.StartsWith("hit")));
        Assert.True(PhysicsWorld.Raycast(new(1, 5, 15.2f), -Vector3.UnitY, out var hit) && hit.Collider == road[5]);

        // Piece 5 covers z from 13.5 to 16.5. The crate's centre passes that edge 0.75 s later,
        // which leaves it 1.75 s to fall.
        road[5].Enabled = false;
        Assert.False(PhysicsWorld.Raycast(new(1, 5, 15.2f), -Vector3.UnitY, out _));
        road[6].Transform.Position += new Vector3(0, 2, 0);
        Assert.True(PhysicsWorld.Raycast(new(1, 5, 18.2f), -Vector3.UnitY, out hit) && hit.Collider == road[6]);
        Near(2, hit.Point.Y, 1e-3f);
        Seconds(2.5f);
        Assert.True(crate.Transform.Position.Y < -0.5f, "it falls into the gap");
    }

    [Fact]
    public void A_ray_finds_the_ground_on_the_common_edge_of_two_triangles()
    {
        // A second floor 3 m lower catches a ray that slips through the seam, so a miss shows up
        // as the wrong collider.
        Ground().Transform.Position = new(0, -3, 0);
        var corners = new Vertex[] { At(-5, -5), At(-5, 50), At(0, -5), At(0, 50), At(5, -5), At(5, 50) };
        var road = Object("Road", default).Add<MeshCollider>();
        // The second and third triangles share the edge from corner 2 to corner 3, which runs
        // along x = 0; the rays are dropped exactly onto it.
        road.Mesh = new Mesh("Road", corners, [0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4]);
        for (int z = 0; z < 45; z++)
        {
            Assert.True(PhysicsWorld.Raycast(new(0, 20, z), -Vector3.UnitY, out var hit) && hit.Collider == road, $"missed at {z}");
            Near(20, hit.Distance, 0.001f);
        }

        static Vertex At(float x, float z) => new() { Position = new(x, 0, z) };
    }

    [Fact]
    public void Friction_is_the_mean_of_the_two_and_can_change_while_they_touch()
    {
        var ground = Ground();
        ground.Grip = new Grip { Friction = 0.4f };
        var crate = Crate(new(0, 0.5f, 0));
        crate.Get<Collider>()!.Grip = new Grip { Friction = 0 };
        // Kept from turning, the crate slides flat and cannot tip over when it brakes.
        crate.Freeze = Freeze.Rotation;
        Seconds(0.5f);
        crate.Velocity = new(0, 0, 10);
        // Fifty steps are one second. The mean of 0.4 and 0 is 0.2, so 0.2 * 9.81 = 1.96 m/s are
        // lost; after the change the mean is 0.5 and the loss 4.9 m/s.
        Steps(50);
        Near(10 - 0.2f * 9.81f, crate.Velocity.Z, 0.1f);
        ground.Grip = new Grip { Friction = 1 };
        float before = crate.Velocity.Z;
        Steps(50);
        Near(before - 0.5f * 9.81f, crate.Velocity.Z, 0.15f);
    }

    [Fact]
    public void A_bouncy_ball_comes_back_a_plain_one_stays_down()
    {
        Ground();
        var (bouncy, plain) = (Ball(new(0, 3, 0)), Ball(new(5, 3, 0)));
        bouncy.Get<Collider>()!.Grip = new Grip { Bounciness = 0.8f };
        float highest = 0, other = 0;
        // The balls fall 2.5 m, which takes about 0.71 s, so the heights are taken only after the
        // first impact. At rest a centre is at 0.5.
        Seconds(0.9f);
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            highest = MathF.Max(highest, bouncy.Transform.Position.Y);
            other = MathF.Max(other, plain.Transform.Position.Y);
        }
        Assert.True(highest > 0.85f, $"it came back to {highest}");
        Assert.True(other < 0.6f);
    }
}
