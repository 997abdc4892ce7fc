/*
 * Drives a vehicle fitted with TrainSfx from standstill over its rails into a jump, and reads the
 * rail loop and horn from its audio sources.
 */
using System.Numerics;
using Hurtle.Tests.Vehicles;
using Tumble.Audio;
using Tumble.Objects;

namespace Hurtle.Tests.Audio;

public class TrainTests : VehicleTest
{
    [Fact]
    public void A_locomotive_is_heard_on_its_rails_and_honks_once_in_the_air()
    {
        Ground();
        var vehicle = Vehicle(new(0, 0.2f, 0), change: v =>
        {
            var sounds = v.Object.Add<TrainSfx>();
            (sounds.trainLoopAtRails, sounds.trainHorns) = (AudioClips.Load("railLoop"), [AudioClips.Load("trainHorn1")!]);
        });
        // Returns the source whether it plays or not, and throws unless exactly one has such a
        // clip.
        AudioSource Playing(string clip) => vehicle.Object.Components.OfType<AudioSource>().Single(s => s.Clip?.Name.Contains(clip) == true);
        Frames(2);
        Assert.False(Playing("railLoop").IsPlaying);
        Start(vehicle);
        vehicle.rigid!.Velocity = new(0, 0, 5);
        Frames(2);
        Assert.Equal(0.6f, Playing("railLoop").Pitch, 0.05f);
        vehicle.rigid.Velocity = new(0, 5, 20);
        vehicle.takeOff.Jump();
        Frames(2);
        Assert.False(Playing("railLoop").IsPlaying);
        // The horn may come late after the jump, but within 2.2 s.
        WaitFor(() => Playing("trainHorn1").IsPlaying, "the horn", seconds: 2.2f);
    }
}
