/*
 * Checks how a particle controller hands out the systems of a buffer, how hurried effects are held
 * back, how an enabler switches its object on and off, and how a box is flattened by what touches
 * it. The effect tests build a controller with one buffer by hand, call it, and read the systems
 * back in child order. That order is also the order of use, so a slot's index tells which call
 * reached it.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;

namespace Hurtle.Tests.Level;

public class EffectTests : GameTest
{
    static (ParticleController All, ParticleBuffer Sparks) Effects(int slots)
    {
        var all = new SceneObject("Effects").Add<ParticleController>();
        var holder = new SceneObject("Sparks");
        var effect = new SceneObject("Effect");
        effect.SetParent(holder);
        // With a rate of 0 and no play at once, a system's count is what the calls put into it,
        // and a lifetime of 9 outlasts the tests.
        var system = effect.Add<ParticleSystem>();
        (system.playsAtOnce, system.rate, system.lifetime) = (false, 0, new(9, 9));
        var buffer = holder.Add<ParticleBuffer>();
        (buffer.firstParticle, buffer.particlesBufforCount) = (effect, slots);
        all.particleBuffers = [buffer];
        return (all, buffer);
    }

    static List<ParticleSystem> Slots(ParticleBuffer buffer) => buffer.Object.AllInChildren<ParticleSystem>(inactiveToo: true);

    [Fact]
    public void Effects_are_handed_out_in_turn_and_keep_what_was_changed_on_them()
    {
        var (all, buffer) = Effects(slots: 3);
        for (int i = 0; i < 4; i++)
            all.ShowParticle(new(i, 0, 0), ParticleController.Type.sparkles, i + 1);
        var slots = Slots(buffer);
        Assert.Equal([3, 1, 2], slots.Select(s => s.Transform.Position.X));
        // The fourth call wraps round to the first slot, which then holds 1 + 4 = 5 and has moved
        // to x = 3.
        Assert.Equal([5, 2, 3], slots.Select(s => s.Count));

        // The turn goes on from slot 1, then 2, 0 and 1 again. The last call names no scale, so
        // slot 1 must still have its 2.
        all.PlayParticles(default, ParticleController.Type.sparkles, 2);
        all.ShowParticle(default, ParticleController.Type.sparkles, Colour.Black);
        all.PlayParticles(default, ParticleController.Type.sparkles);
        all.PlayParticles(default, ParticleController.Type.sparkles);
        Assert.Equal((2, Colour.Black), (slots[1].Transform.LocalScale.X, slots[2].StartColour));

        // It passes if the call returns without throwing.
        all.PlayParticles(default, Quaternion.Identity, ParticleController.Type.splashWater);   // there is none
    }

    [Fact]
    public void Hurried_effects_of_all_types_share_one_interval()
    {
        var (all, buffer) = Effects(slots: 3);
        Frames(1);
        all.ShowParticle(default, ParticleController.Type.sparkles, 1, 0.5f);
        all.ShowParticle(default, ParticleController.Type.sparkles, 1, 0.5f);
        Seconds(0.6f);
        all.ShowParticle(default, ParticleController.Type.sparkles, 1, 0.5f);
        // The second call falls within the 0.5 s of the first and adds nothing; the third comes
        // after 0.6 s and counts.
        Assert.Equal(2, Slots(buffer).Sum(s => s.Count));
    }

    [Fact]
    public void An_effect_can_be_switched_on_before_it_ever_was_there_and_again_while_it_goes()
    {
        var o = new SceneObject("Fire");
        // Switched off before the enabler is added, so EnableParticles reaches a component that
        // was never active.
        o.SetActive(false);
        var fire = o.Add<ParticlesEnabler>();
        o.Add<ParticleSystem>();
        fire.EnableParticles();
        Frames(1);
        Assert.True(o.ActiveInTree);

        fire.DisableParticles(true, 0.5f);
        // Enabling has to cancel the pending switch-off, or the object would be gone after 0.5 s.
        fire.EnableParticles();
        Seconds(1);
        Assert.True(o.ActiveInTree);
        // So short a delay must act within the call, as no frame runs before the check.
        fire.DisableParticles(true, 0.0005f);
        Assert.False(o.ActiveInTree);
    }

    [Theory, InlineData(2, 0.75f), InlineData(0, 0.5f)]
    public void What_is_hit_is_squashed_slowly_or_at_once(float seconds, float heightAfterOne)
    {
        var cushion = NewBox("Cushion", default, Vector3.One);
        New<FlattenOnContact>(f => (f.flattenObjectOnCollision, f.collLayerMask, f.flattenTime) = (true, LayerMask.All, seconds), cushion);
        NewBox("Ball", new(0, 1, 0), Vector3.One, mass: 1);
        Seconds(1);
        // The height goes from 1 to 0.5, so one second of two gives 0.75, and a time of 0 gives
        // 0.5 at once.
        Assert.Equal(heightAfterOne, cushion.Transform.LocalScale.Y, 0.03f);
    }
}
