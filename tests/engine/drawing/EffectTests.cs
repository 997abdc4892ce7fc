/*
 * Checks particles, trails and lines by running game time with Seconds or Frames and then counting
 * or reading what is there. Add makes a fountain of 60 particles a second that live for half a
 * second, and the tests change its fields before time runs. Because particles die, an expected
 * count depends on the rate, the lifetime and the time that has passed.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Tests.Drawing;

public class EffectTests : EngineTest
{
    static ParticleSystem Add(SceneObject? parent = null)
    {
        var o = new SceneObject("Fountain");
        o.SetParent(parent);
        var system = o.Add<ParticleSystem>();
        system.lifetime = new(0.5f, 0.5f);
        system.rate = 60;
        return system;
    }

    [Fact]
    public void Particles_come_at_their_rate_in_game_time_and_finish_their_way()
    {
        var system = Add();
        Seconds(1);
        // 60 a second, each living 0.5 seconds, leave about 30 alive at a time.
        Assert.InRange(system.Count, 29, 31);
        // With the game's time at a standstill, particles are neither born nor grow old, so the
        // count stays.
        Clock.Scale = 0;
        Seconds(1);
        Assert.InRange(system.Count, 29, 31);
        Clock.Scale = 1;

        system.Stop();
        Seconds(0.25f);
        // Half a lifetime after the stop, about 15 of the 30 are left. The system counts as
        // playing until the last one is gone.
        Assert.True(system.IsPlaying && system.Count is > 10 and < 18);
        Seconds(0.3f);
        Assert.False(system.IsPlaying);
    }

    [Fact]
    public void Emission_can_pause_while_it_plays_and_follow_the_way()
    {
        var system = Add();
        system.IsEmitting = false;
        Seconds(0.2f);
        Assert.Equal(0, system.Count);
        system.Emit(7, new(1, 2, 3));
        Assert.Equal(7, system.Count);

        (system.IsEmitting, system.rate, system.ratePerMetre) = (true, 0, 2);
        // Gives the system a frame at its old place, from which the way is then measured.
        Frames(1);
        system.Transform.LocalPosition = new(0, 0, 10);
        Frames(1);
        // 10 metres at 2 a metre make 20, and the 7 emitted by hand are still alive.
        Assert.Equal(7 + 20, system.Count);
    }

    [Fact]
    public void Bursts_come_once_a_cycle_and_a_system_that_ended_plays_anew()
    {
        var system = Add();
        (system.rate, system.repeats, system.duration) = (0, false, 1);
        system.bursts = [new Burst { time = 0.1f, count = 5, cycles = 3, interval = 0.1f }];
        Seconds(0.45f);
        // Bursts at 0.1, 0.2 and 0.3 seconds give 3 * 5, and the first of them lives until 0.6.
        Assert.Equal(15, system.Count);
        Seconds(2);
        Assert.False(system.IsPlaying);
        system.Play();
        Seconds(0.15f);
        Assert.Equal(5, system.Count);
    }

    [Fact]
    public void A_repeating_system_bursts_in_every_round_also_at_its_very_beginning()
    {
        var system = Add();
        (system.rate, system.lifetime) = (0, new(100, 100));
        system.bursts = [new Burst { count = 5 }];
        Seconds(system.duration * 3.5f);
        // Rounds begin at 0, 1, 2 and 3 durations, which makes 4 bursts of 5. The long lifetime
        // keeps them all countable.
        Assert.Equal(20, system.Count);
    }

    [Fact]
    public void Playing_and_stopping_reach_the_children()
    {
        var parent = Add();
        var child = Add(parent.Object);
        Frames(5);

        parent.Stop();
        parent.Clear();
        Frames(5);
        Assert.Equal(0, child.Count);
        parent.Play();
        Frames(5);
        Assert.True(child.Count > 0);
    }

    [Fact]
    public void Confetti_right_before_the_lens_hides_nothing()
    {
        var camera = new SceneObject("Eye").Add<Camera>();
        var system = Add();
        (system.rate, system.size, system.speed, system.look) = (0, new(1, 1), default, ParticleLook.Confetti);
        system.Emit(1, new(0, 0, 1));
        system.Emit(1, new(0, 0, 80));
        var effects = new EffectList();
        effects.Build(camera.View);
        // The farther one comes first although it was emitted last, and keeps its full size. The
        // one a metre from the lens is shrunk.
        Assert.Equal(1, effects.Sparks[0].Size);
        Assert.InRange(effects.Sparks[1].Size, 0.01f, 0.1f);
    }

    [Fact]
    public void A_trail_stays_behind_and_doesnt_join_what_was_interrupted()
    {
        var trail = new SceneObject("Trail").Add<Trail>();
        trail.time = 10;
        void Go(float from, float to)
        {
            for (float z = from; z <= to; z += 1)
            {
                trail.Transform.LocalPosition = new(0, 0, z);
                Frames(1);
            }
        }
        Go(0, 5);
        trail.IsEmitting = false;
        Frames(1);
        // Jumps while emission is off, so no piece of trail may appear between 5 and 100.
        trail.Transform.LocalPosition = new(0, 0, 100);
        Frames(1);
        trail.IsEmitting = true;
        Go(100, 103);

        var writer = new StripWriter();
        trail.Write(writer, new(0, 10, 50));

        Assert.DoesNotContain(writer.Vertices.ToArray(), v => v.Position.Z is > 6 and < 99);
        Assert.Contains(writer.Vertices.ToArray(), v => v.Position.Z > 102);
        Assert.Contains(writer.Vertices.ToArray(), v => v.Position.Z is > 1 and < 5);
    }

    [Fact]
    public void A_line_keeps_its_own_number_of_points()
    {
        var line = new SceneObject("Line").Add<LineRenderer>();
        line.PointCount = 2;

        line.SetPoints([Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ]);

        // PointCount sets the limit: the third point is dropped and the line doesn't grow.
        Assert.Equal((2, Vector3.UnitY), (line.PointCount, line[1]));
    }
}
