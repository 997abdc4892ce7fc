/*
 * Follows the quality setting from its stored number through QualityManager to what depends on it:
 * listeners, haze and shadow distance. The setting and the machine are put in place before the
 * main scene loads, since loading applies them. The last test stands apart and checks that an
 * object shown once by distance stays shown.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Utils;

namespace Hurtle.Tests.Qualities;

/// <summary>The choice between a fine picture and a fast one, and what hangs on it.</summary>
public class QualityTests : GameTest
{
    /// <summary>
    /// Stands in for the real device, so that a case can choose how much memory the machine
    /// reports.
    /// </summary>
    sealed class Machine(int memory) : Device
    {
        public override int Memory => memory;
    }

    public QualityTests()
    {
        Prefs.SetInt("hqEnabled", 1);
        Prefs.SetInt("attemptsEndCounter", 9);
    }

    [Fact]
    public void The_choice_is_kept_and_told_once_a_change_and_once_a_load()
    {
        var told = new List<bool>();
        QualityManager.QualityChangeEvent += told.Add;
        LoadMain();
        QualityManager.Instance!.HqEnabled = true;    // nothing new
        QualityManager.Instance.HqEnabled = false;
        // The load tells true, setting the same value tells nothing, and the change tells false.
        // The second load then tells the stored false once more.
        Assert.Equal([true, false], told);
        LoadMain();
        Assert.Equal([true, false, false], told);
        Assert.Equal((0, false), (Prefs.GetInt("hqEnabled"), QualityManager.HqEnabledStatic));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_level_is_hazy_whenever_the_quality_is_high(int atStart)
    {
        Prefs.SetInt("hqEnabled", atStart);
        LoadMain();
        Assert.Equal(atStart == 1, Atmosphere.Current.hasFog);

        for (int i = 0; i < 3; i++)
        {
            // Three switches from either start cover both directions, and a return to a state that
            // was left before.
            QualityManager.Instance!.SwitchHqEnabled();
            Assert.Equal(QualityManager.Instance.HqEnabled, Atmosphere.Current.hasFog);
        }
    }

    /// <summary>
    /// The first two rows mark the limit: with high quality, 6656 of memory is still too little for
    /// 250 and 6657 is enough.
    /// </summary>
    [Theory]
    [InlineData(true, 6657, false, 250, 250)]
    [InlineData(true, 6656, false, 80, 80)]
    [InlineData(false, 9999, false, 80, 80)]
    [InlineData(false, 1000, true, 250, 80)]    // on every machine, but only during the run
    public void Shadows_go_far_during_a_run_if_the_machine_can_afford_it(bool high, int memory, bool always, float running, float ended)
    {
        Device.Current = new Machine(memory);
        Prefs.SetInt("hqEnabled", high ? 1 : 0);
        LoadMain();
        var common = new SceneObject("Common").Add<ShadowDistanceController>();
        New<ShadowDistanceController>(own => (own.overrideMain, own.variant2DynamicShadows) = (true, always));
        Frames(1);
        // The controller with overrideMain has removed the common one by now, and before the run
        // the distance is still 80 in every row.
        Assert.Equal((false, 80), (EngineObject.Alive(common), Quality.ShadowDistance));

        GameManager.Instance!.StartGameplay();
        Assert.Equal(running, Quality.ShadowDistance);
        NewCarCounterManager.Instance!.CarScript!.DoEndGame(withFlag: false);
        // High quality on a large machine keeps 250 after the run, while a distance granted by
        // variant2DynamicShadows falls back to 80.
        Assert.Equal(ended, Quality.ShadowDistance);
    }

    [Fact]
    public void What_is_far_stays_hidden_until_the_player_has_been_near()
    {
        LoadMain();
        var followed = new SceneObject("Followed").Transform;
        CameraMove.Instance!.target = followed;
        var far = new SceneObject("Far");
        far.Transform.Position = new Vector3(0, 0, 200);
        var thing = new SceneObject("Thing");
        far.Add<RenderDistanceController>().sceneObjectsToControll = [thing];

        var seen = new List<bool>();
        // The far object lies at 200, so the followed one is 200, then 100, then again 200 away.
        // The third stop equals the first in distance, and only the earlier approach explains why
        // the thing is visible.
        foreach (float z in new[] { 0, 100, 0 })
        {
            followed.Position = new Vector3(0, 0, z);
            Seconds(1.2f);
            seen.Add(thing.ActiveSelf);
        }
        Assert.Equal([false, true, true], seen);
    }
}
