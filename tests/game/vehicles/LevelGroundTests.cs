/*
 * Asks LevelGround.Near for a free, level place close to a point and compares it with boxes of
 * known size. Every floor has its top at height 0, so the Y of a result tells what it stands on,
 * and null means that there is no room.
 */
using System.Numerics;
using Hurtle.Levels;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>Where two figures find room beside a wreck.</summary>
public class LevelGroundTests : GameTest
{
    [Theory]
    [InlineData(0, 0, 0, "in the open they stay where they are")]
    [InlineData(17.8f, 1.5f, 4.5f, "from the edge they move in")]
    [InlineData(-8.8f, 1.5f, 4.5f, "so they do from a wall, and never through it")]
    public void Lies_near_and_has_nothing_on_it(float x, float least, float most, string why)
    {
        NewBox("Pier", new(0, -2, 0), new(38, 4, 40));
        NewBox("Wall", new(-10, 2, 0), new(1, 4, 40));
        var place = LevelGround.Near(new(x, 0.3f, 0), PhysicsWorld.AllLayers)?.Place;
        Assert.True(place is not null, why);
        Assert.InRange(Vector3.Distance(place.Value, new(x, 0, 0)), least - 0.01f, most + 0.01f);
        // The pier ends at 19 and the wall's face is at -9.5, so both limits keep 1.4 clear.
        Assert.InRange(place.Value.X, -8.1f, 17.6f);
    }

    [Fact]
    public void Isnt_there_on_a_beam_over_the_sea()
    {
        // The beam reaches 0.75 to either side, less than the room that is needed.
        NewBox("Beam", new(0, -1, 0), new(1.5f, 2, 40));
        Assert.Null(LevelGround.Near(new(0, 0.3f, 0), PhysicsWorld.AllLayers));
    }

    [Fact]
    public void Is_beside_the_bed_of_spikes_on_which_he_fell()
    {
        NewBox("Sand", new(0, -2, 0), new(38, 4, 40));
        // He lies on top, at 1.3 + 1.3 = 2.6. The answer must be the sand at 0, although the
        // spikes' layer is among those passed in.
        NewBox("Spikes", new(0, 1.3f, 0), new(8, 2.6f, 8)).Layer = Layers.Named("ignoreCarCollisions");
        Assert.Equal(0, LevelGround.Near(new(0, 2.6f, 0), PhysicsWorld.AllLayers)!.Value.Place.Y, 0.01f);
    }

    [Theory]
    [InlineData(0.12f, 0.12f, "they sit on shallow snow")]
    [InlineData(1, null, "but not on what hides them from the camera")]
    public void Is_on_top_of_a_snowdrift(float height, float? expected, string why)
    {
        NewBox("Town", new(0, -2, 0), new(38, 4, 40));
        // Covers the whole town, so there is no bare ground to move to when the snow is too deep.
        new SceneObject("Drift").Add<LiesOnTop>().size = new(38, height, 40);
        var place = LevelGround.Near(new(0, 0.3f, 0), PhysicsWorld.AllLayers)?.Place;
        Assert.True(expected is { } top ? place is { } found && MathF.Abs(found.Y - top) < 0.01f : place is null, why);
    }
}
