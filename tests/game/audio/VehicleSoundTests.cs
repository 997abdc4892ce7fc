/*
 * Drives, crashes and throws objects in a physics scene and listens for the clip that should
 * sound. A sound manager is added before each test; the tests then look through all audio sources
 * by clip name, so it doesn't matter which component plays the sound.
 */
using System.Numerics;
using Hurtle.Audio;
using Hurtle.Tests.Vehicles;
using Hurtle.Vehicles;
using MultiProject;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Audio;

public class VehicleSoundTests : VehicleTest
{
    public VehicleSoundTests() => new SceneObject("Sounds").Add<SfxManager>();

    /// <summary>
    /// Gives null when the clip isn't playing, and throws when two sources play it at once.
    /// </summary>
    static AudioSource? Heard(string clip) => Find.All<AudioSource>().SingleOrDefault(s => s.IsPlaying && s.Clip!.Name == clip);

    [Theory]
    [InlineData("small_car", "engineLoop")]
    [InlineData("sports_car", "engineLoopSport")]
    [InlineData("heavy_truck", "engineLoopHeavy")]
    public void Each_car_has_an_engine_of_its_own_that_grows_with_speed(string name, string engine)
    {
        Ground();
        var car = Vehicle(new(0, 0.2f, 0), name);
        Start(car);
        Frames(2);
        var sound = Heard(engine)!;
        // The pitch at standstill is kept as a number because the same source is read again at
        // speed 25.
        float pitch = sound.Pitch;
        car.rigid!.Velocity = new(0, 0, 25);
        Frames(2);
        Assert.Equal(car.customEngineSoundVolume, sound.Volume);
        Assert.True(sound.Pitch > 1.5f * pitch);
    }

    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor)]
    [InlineData(MultiProjectTypeEnum.Alvenor)]
    public void A_crash_is_heard_as_metal_however_far_away(MultiProjectTypeEnum build)
    {
        Ground();
        Flying(new(0, 6, 0), new(0, 0, 40), build: build);
        NewBox("Wall", new(0, 10, 34), new(30, 20, 2));
        // The wall is some 33 units ahead, under a second away at speed 40. Waiting for volume 1
        // makes sure that distance takes nothing off.
        WaitFor(() => Heard("hitmetal") is { Volume: 1 }, "the crash", seconds: 3);
    }

    [Fact]
    public void A_bus_honks_at_the_jump_now_and_then()
    {
        int honks = 0;
        for (int i = 0; i < 8; i++)
        {
            var bus = Flying(new(0, 50, 0), new(0, 0, 20), "city_bus");
            honks += Heard("truckHorn") is null ? 0 : 1;
            EngineObject.Destroy(bus.Object);
            // Lets the horn die away, so that it isn't counted for the next bus.
            Seconds(1);
        }
        Assert.InRange(honks, 2, 4);
    }

    [Fact]
    public void Air_rushes_past_a_ball_as_it_flies()
    {
        var ball = NewBox("Ball", new(0, 50, 0), Vector3.One, mass: 1);
        New<Slipstream>(s => s.clip = AudioClips.Load("flyLoopEskavel"), on: ball);
        GameManager.inGameplay = true;
        Frames(2);
        Assert.Null(Heard("flyLoopEskavel"));
        ball.Get<Body>()!.Velocity = new(0, 10, 25);
        // Half a second gives the volume time to rise above 0.4.
        Seconds(0.5f);
        Assert.True(Heard("flyLoopEskavel") is { Volume: > 0.4f });
    }
}
