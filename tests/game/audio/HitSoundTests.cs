/*
 * Lets a vehicle fall on four iron boxes at once and expects three of the four hits to be heard.
 */
using System.Numerics;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Audio;

public class HitSoundTests : GameTest
{
    [Fact]
    public void Of_a_heap_that_is_hit_at_once_only_a_few_are_heard()
    {
        LoadMain();
        for (int i = 0; i < 4; i++)
            NewBox("Iron", new(i * 1.1f - 1.65f, 500, 0), Vector3.One).Add<AudioCoreInstance>().sfxNames = ["Hit_Iron"];
        // Its underside is at 500.7 and the boxes' tops are at 500.5. At 5 units a second it
        // crosses the gap in about 0.04 seconds, and being 5 wide it meets all four within the 0.1
        // seconds allowed.
        var vehicle = NewBox("Vehicle", new(0, 501.2f, 0), new(5, 1, 1), mass: 100);
        vehicle.Get<Body>()!.Velocity = new(0, -5, 0);
        vehicle.Add<VehicleAudioController>();
        // Sources that already play the clip are counted first, so the check sees just the new
        // ones.
        int before = Heard();
        Seconds(0.1f);
        Assert.Equal(3, Heard() - before);

        static int Heard() => Find.All<AudioSource>(inactiveToo: true).Count(static s => s.Clip?.Name == "hitmetal" && s.IsPlaying);
    }
}
