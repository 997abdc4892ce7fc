/*
 * Plays short showroom scenes in which the thrown car does the work: each test loads one through
 * Throw, waits for a visible change and then checks what else must have changed with it.
 */
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using Xunit;

namespace Hurtle.Tests.Level;

/// <summary>Small scenes in which a car meets what few levels have.</summary>
public sealed class StageTests : LevelTest
{
    [Fact]
    public void A_trailer_comes_off_with_its_hay_when_a_car_hits_it()
    {
        Throw("farm", "showroom/");
        var trailer = Find.First<TrailerPhysics>()!;
        // The joint has to be there first, or the wait for its end would be over at once.
        Assert.NotNull(trailer.Get<FixedJoint>());
        WaitFor(() => trailer.Get<FixedJoint>() is null, "the trailer to come off");
        Assert.All(trailer.relatedKinematics, hay => Assert.False(hay.Get<Body>()!.IsKinematic));
        Assert.All(Find.All<UnparentAtGameplayStart>(), barrel => Assert.Null(barrel.Object.Parent));
    }

    [Fact]
    public void Only_the_bricks_that_are_touched_fall()
    {
        Throw("brick_goal", "showroom/");
        WaitFor(() => Find.All<FinishBrick>().Any(IsLoose), "a brick to come loose");
        // Looked at as soon as the first brick is loose, when others must still be standing.
        Assert.Contains(Find.All<FinishBrick>(), brick => !IsLoose(brick));

        static bool IsLoose(FinishBrick brick) => !brick.Get<Body>()!.IsKinematic;
    }

    [Fact]
    public void A_bystander_films_the_car_slowly_and_time_comes_back()
    {
        Throw("camcorder", "showroom/");
        WaitFor(() => Clock.Scale < 0.5f, "slow motion");
        Assert.True(SlowMotionCamera.Instance!.slowMotionCameraHud!.ActiveSelf);
        WaitFor(() => !SlowMotionCamera.Instance!.slowMotionCameraHud!.ActiveSelf, "its end");
        // Time must be back to normal by the moment the camera's display goes away.
        Assert.Equal(1, Clock.Scale);
    }
}
