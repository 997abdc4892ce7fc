/*
 * Plays level 23 of the Nethrin build, chosen through Prefs before LoadMain so that the scene
 * comes up with it. One test lets AutoPlayer drive and collects the poses of the gear lever and
 * the needles, the other compares how the lorry stands under each stored steering mode.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Modes.OffRoad;

public class NightPassTests : GameTest
{
    protected override string Build => "Nethrin";

    [Fact]
    public void In_the_cockpit_the_lever_changes_gears_and_the_dials_turn()
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", 23);
        Prefs.SetInt("attemptsCounter", 9);
        LoadMain();
        var player = new AutoPlayer();
        // Drive returns true and stands in the condition so that the player acts whenever it is
        // checked. Without that nobody would start the run.
        WaitFor(() => Drive() && GameManager.inGameplay, "a run");
        // Sets keep different poses alone: a part that doesn't move leaves one entry, however many
        // frames pass.
        var places = new HashSet<Vector3>();
        var (speeds, fuels) = (new HashSet<Quaternion>(), new HashSet<Quaternion>());
        var (panel, view, dashboard) = (Find.First<GearboxPanel>()!, Find.First<CockpitView>()!, Find.First<DashboardController>()!);
        for (int i = 0; i < 60 * 15 && GameManager.inGameplay; i++)
        {
            Drive();
            Frames(1);
            places.Add(panel.handle!.LocalPosition);
            speeds.Add(view.speedNeedle!.LocalRotation);
            fuels.Add(dashboard.boostRotateTrans!.LocalRotation);
        }
        Assert.Contains(places, static p => p.X > 381 && p.Y < -192);   // the second gear and higher ones
        Assert.True(speeds.Count > 50 && fuels.Count > 50, $"{speeds.Count} {fuels.Count}");

        bool Drive()
        {
            player.BeforeFrame();
            return true;
        }
    }

    /// <summary>
    /// No stored mode counts like play_auto, where the car steers itself and the lorry leaves the
    /// road open.
    /// </summary>
    [Theory, InlineData("", false), InlineData("play_auto", false), InlineData("play_manual", true), InlineData("play_stick", true)]
    public void A_lorry_stands_across_the_road_for_who_steers(string mode, bool isAcross)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", 23);
        Prefs.SetString("RUD_CurrentLevelMode", mode);
        LoadMain();
        // Single throws unless exactly one such collider exists, so a second lorry would fail the
        // test as well.
        var lorry = Find.All<BoxCollider>().Single(box => box.Object.Name.StartsWith("Lorry", StringComparison.Ordinal)).Transform;
        // Above 0.9 the lorry points within about 26 degrees of the x axis. The absolute value
        // accepts either direction.
        Assert.Equal(isAcross, MathF.Abs(lorry.Forward.X) > 0.9f);
    }
}
