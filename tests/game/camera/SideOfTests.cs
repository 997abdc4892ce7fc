/*
 * Checks Vantage.SideOf, which tells by what angle to leave the wished place of the eye so that a
 * resting body can be seen. Put and NewBox place the obstacles first; Side then adds the car and
 * asks, so it comes last in each test. Zero means that the view from behind is free.
 */
using System.Numerics;
using Hurtle.Cameras;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Cameras;

public class SideOfTests : GameTest
{
    /// <summary>Behind what came to rest, which looks along z.</summary>
    static readonly Vector3 behind = new(0, 2, -12);

    static float Side()
    {
        var car = NewBox("Car", new(0, 1, 0), new(2, 1.5f, 4), mass: 1000);
        car.Get<Body>()!.IsKinematic = true;
        Frames(1);
        return Vantage.SideOf(car.Get<Body>()!, new(0, 1.5f, 0), behind);
    }

    static void Put(string model, Vector3 at, float scale = 1)
    {
        // Has a mesh but no collider, so it can hide the car without being solid.
        var thing = new SceneObject(model);
        thing.Add<MeshRenderer>().Mesh = Models.Load(model)!.Parts[0].Mesh;
        (thing.Transform.Position, thing.Transform.LocalScale) = (at, new(scale));
    }

    [Fact]
    public void With_nothing_about_the_first_side_is_free() => Assert.Equal(0, Side());

    [Fact]
    public void What_one_could_drive_through_hides_it_too()
    {
        Put("pine", new(0, 0, -7), 1.5f);
        Assert.NotEqual(0, Side());
    }

    [Fact]
    public void Through_an_arch_one_sees_it()
    {
        Put("rock_arch", new(0, -2, -5), 1.5f);
        Assert.Equal(0, Side());
    }

    [Fact]
    public void Walls_count_more_than_trees()
    {
        NewBox("Wall", new(0, 2, -6), new(60, 8, 1));
        // The 24 trees stand 15 degrees apart in a full ring, so no side is free of them and the
        // wall has to decide: the answer must be at least 60 degrees away from it.
        for (int i = 0; i < 24; i++)
            Put("pine", Vector3.Transform(new(0, 0, 7), Quaternion.CreateFromAxisAngle(Vector3.UnitY, i * MathF.PI / 12)), 2);
        Assert.InRange(Side(), 60, 300);
    }
}
