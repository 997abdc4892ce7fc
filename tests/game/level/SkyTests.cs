/*
 * Checks lightning, sunlight, banners, water and surfaces by the values they leave on lights,
 * materials and sound sources. Each test creates the component with its settings, lets a chosen
 * time pass and reads the result at a moment when it is known. Nothing is drawn or listened to.
 * Sound and quality are static settings, so they are chosen before the component that depends on
 * them is created.
 */
using System.Numerics;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Tests.Level;

/// <summary>Storms, banners, flowing water: what moves by itself, and what it does at its ends.</summary>
public class SkyTests : LevelTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bolt_flashes_and_thunder_follows_if_sounds_are_on(bool isHeard)
    {
        SfxManager.AudioEnabled = isHeard;
        var sun = New<Sun>(static s => s.intensity = 0.5f);
        var bolt = new SceneObject("Bolt");
        bolt.SetActive(false);
        AudioSource[] thunder = [.. Enumerable.Range(0, 4).Select(static _ => New<AudioSource>(static s => s.Volume = 0))];
        // Pauses of 100 s keep the storm from striking by itself during the test, and a flash
        // lasts exactly 0.5 s.
        var storm = New<Lightning>(l =>
        {
            (l.light, l.LightningBolt, l.maxBrightness, l.offMin, l.offMax, l.onMin, l.onMax) = (sun, bolt, 3, 100, 100, 0.5f, 0.5f);
            (l.ThunderAudioA, l.ThunderAudioB, l.ThunderAudioC, l.ThunderAudioD) = (thunder[0], thunder[1], thunder[2], thunder[3]);
        });
        Frames(2);
        Assert.Equal((0.5f, false), (sun.intensity, bolt.ActiveSelf));
        storm.Strike();
        Assert.Equal((3, true), (sun.intensity, bolt.ActiveSelf));
        // The louder the thunder, the sooner it follows: a volume of 0.5 comes after 7 - 4.5 = 2.5
        // s.
        Assert.Equal(7 - 9 * storm.ThunderVol, storm.ThunderWait, 0.001f);
        Seconds(5.4f);
        Assert.Equal((0.5f, false, 0), (sun.intensity, bolt.ActiveSelf, storm.ThunderRND));
        // Which of the four sources plays is left open. As they start at volume 0, the greatest
        // volume is that of the one used.
        Assert.Equal(storm.ThunderVol, thunder.Max(static t => t.Volume));
    }

    [Fact]
    public void The_sun_comes_round_to_shine_on_what_one_sees()
    {
        New<Sun>(static s => s.Transform.Euler = new(60, 72, 0));
        var before = Sun.Current.Way;
        Sun.ShineAlong(-120);
        var way = Sun.Current.Way;
        // Only the heading may change; the sun keeps its height.
        Assert.Equal(before.Y, way.Y, 0.001f);
        // The flattened direction and a forward turned by -120 degrees have a product of 1 when
        // they point the same way.
        Assert.InRange(Vector3.Dot(Vector3.Normalize(way with { Y = 0 }), Vector3.Transform(Vector3.UnitZ, Tumble.Maths.Angles.ToTurn(0, -120, 0))), 0.99f, 1.01f);
    }

    [Theory]
    [InlineData(StadionBannerSwapUV.WrapMode.once, 1, 1, false)]
    [InlineData(StadionBannerSwapUV.WrapMode.once, -1, 0, false)]
    [InlineData(StadionBannerSwapUV.WrapMode.pingpong, 1, 0, true)]
    [InlineData(StadionBannerSwapUV.WrapMode.loop, 1, 1, true)]
    public void A_banner_slides_and_rests(StadionBannerSwapUV.WrapMode mode, float speed, float after, bool goesOn)
    {
        var picture = New<Sprite>();
        var banner = New<StadionBannerSwapUV>(b => (b.uv1, b.wrapMode, b.animSpeed, b.pauseDuration) = (new(1, 0), mode, speed, 0.5f), picture.Object);
        // This moment lies in the second rest, from 2.5 to 3 s. By then pingpong is back at 0,
        // loop has reached 1 again, and once has stopped for good after its first way.
        Seconds(2.8f);   // there in one second, half a second's rest, and back or again
        Assert.Equal(after, picture.Material.offset.X, 0.01f);
        Assert.Equal(goesOn, banner.Enabled);
    }

    [Fact]
    public void A_group_of_waters_flows_as_one_and_never_slower_than_it_once_did()
    {
        Renderer[] waters = [New<Sprite>(), New<Sprite>(), New<Sprite>()];
        var flow = New<WaterUVAnim>(f =>
        {
            (f.renderers, f.renderers2, f.rendererOffset2) = ([waters[0], waters[1]], [waters[2]], new(0.5f, 0));
            (f.speed, f.useVehicleSpeed, f.dontSlowDown) = (new(0.01f, 0), true, true);
        });
        var car = NewCar(default, new(0, 0, 5));
        Played.Come(car);
        Seconds(0.2f);
        // At 5 m/s the water flows about six times as fast as by itself.
        Assert.Equal(6, flow.SpeedMultiplier, 0.1f);
        car.rigid!.Velocity = default;
        float before = waters[0].Material.offset.X;
        Seconds(1);
        // The car stands, yet the flow keeps its highest pace: 0.01 times 6 makes 0.06 in one
        // second.
        Assert.Equal(0.06f, waters[0].Material.offset.X - before, 0.003f);
        // The first group shares one material, so it can't drift apart; the second runs along at a
        // fixed distance of 0.5.
        Assert.Same(waters[0].Material, waters[1].Material);
        Assert.Equal(0.5f, waters[2].Material.offset.X - waters[0].Material.offset.X, 0.001f);
    }

    [Fact]
    public void A_current_sways_softly()
    {
        var water = New<Sprite>();
        New<WaterUVAnim>(f => (f.renderers, f.useCurve, f.useCurveForX) = ([water], true, true));
        Frames(5);   // a quarter of the time to its first bend, and less of the way
        Assert.Equal(0.165f, water.Material.offset.X, 0.01f);
    }

    [Theory]
    [InlineData(true, true, 2)]
    [InlineData(false, true, 1)]
    [InlineData(false, false, 2)]   // nothing plainer to show
    public void A_surface_follows_the_quality(bool high, bool hasPlain, int glow)
    {
        var seen = New<Sprite>();
        // It starts with glow 2, so the case without a plainer material shows that the surface is
        // left as it was.
        seen.SharedMaterials = [new Material { glow = 2 }];
        New<MaterialQualityChanger>(c => (c.material_GP_HQ, c.material_GP_LQ) = (new() { glow = 2 }, hasPlain ? new() { glow = 1 } : null), seen.Object);
        QualityManager.Choose(high);
        New<QualityManager>();
        Frames(3);
        Assert.Equal(glow, seen.SharedMaterials[0]!.glow);
    }
}
