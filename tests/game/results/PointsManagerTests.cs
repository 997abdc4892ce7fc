/*
 * Drives PointsManager in the loaded main scene and checks which stunts it announces and what they
 * pay. StartRun must come first, since it loads the scene behind the static shortcuts, starts a
 * run and fixes the prices. Turn then gives the manager a body to follow, and Watch steps the
 * frames while it gathers the announced texts in notes. Tests compare those texts, the points
 * counted and the coins that reach the result page.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Results;

/// <summary>A body that turns in the void of the game's own scene, while a run goes on.</summary>
public class PointsManagerTests : GameTest
{
    /// <summary>
    /// Holds a text once for as long as it stays on screen. xUnit makes a new instance for each
    /// test case, so the list starts empty.
    /// </summary>
    readonly List<string> notes = [];

    static PointsManager Points => PointsManager.Instance!;
    static int Reward => ResultScreenManager.Instance!.totalReward;

    void StartRun()
    {
        // Stored before the load, so that the scene comes up as for a later run, without a
        // tutorial.
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        GameManager.Instance!.StartGameplay();
        NewCarCounterManager.Instance!.CarScript!.Object.SetActive(false);   // it has its own things to report
        Points.enabledPointsType = [true, true, true, true, true, true, true, true, true];
        // Known prices let the sums below be worked by hand: two front flips at 70 pay 140, a jump
        // speed of 100 at 2 pays 200, a landing distance of 50 at 3 pays 150.
        Points.pointsToCoinsFactor = [100, 70, 50, 5, 2, 3, 1, 20, 4];
    }

    /// <summary>Lets a body turn by so many degrees a second about its own axes, and counts what is announced.</summary>
    void Turn(Vector3 degrees, float seconds)
    {
        // No gravity, no drag and a high speed limit keep the spin constant, so the angle is
        // simply degrees times seconds. The fastest spin here, 400 degrees a second, is about 7
        // radians a second, far below 50.
        var body = new SceneObject("Spinner").Add<Body>();
        (body.UseGravity, body.AngularDrag, body.MaxAngularSpeed) = (false, 0, 50);
        body.AngularVelocity = degrees * (MathF.PI / 180);
        Points.ChangeTargetTrans(body);
        Points.StartCheckingPoints();
        Watch(seconds);
    }

    void Watch(float seconds)
    {
        // Reckons with sixty frames a second, so 1.9 s are 114 frames.
        for (int i = 0; i < seconds * 60; i++)
        {
            Frames(1);
            // Only a change of text is noted. Two equal notes in a row would leave one entry; a
            // repeated stunt is seen because its text gains a factor.
            if (Points.notificationTxtLabel!.Text is { Length: > 0 } text && (notes.Count == 0 || notes[^1] != text))
                notes.Add(text);
        }
    }

    /// <summary>
    /// At 90 degrees a second the body has turned 171 degrees after 1.9 s and 189 after 2.1 s, so
    /// the first roll counts at 180. The second needs a full turn more, 540 degrees: 5.8 s give
    /// 522, 6.1 s give 549.
    /// </summary>
    [Fact]
    public void A_roll_counts_from_its_half_on()
    {
        StartRun();
        Turn(new Vector3(0, 0, 90), 1.9f);
        Assert.Empty(notes);
        Watch(0.2f);
        Assert.Equal(["BARREL ROLL"], notes);
        Watch(3.7f);
        Assert.Equal(1, Points.currentPoints[(int)PointsManager.PointsType.barrelRolls]);
        Watch(0.3f);
        Assert.Equal(2, Points.currentPoints[(int)PointsManager.PointsType.barrelRolls]);
    }

    /// <summary>
    /// 1.2 s at 200 degrees a second make 240 degrees: past the half turn that counts, and short of
    /// the 540 for a second flip.
    /// </summary>
    [Theory]
    [InlineData(200, "FRONT FLIP")]
    [InlineData(-200, "BACK FLIP")]
    public void The_nose_tells_a_front_flip_from_a_back_flip(float degrees, string note)
    {
        StartRun();
        Turn(new Vector3(degrees, 0, 0), 1.2f);
        Assert.Equal([note], notes);
    }

    [Fact]
    public void The_same_stunt_again_raises_the_factor_and_pays_once()
    {
        StartRun();
        Turn(new Vector3(400, 0, 0), 2);   // at 0.45 s, 1.35 s
        Assert.Equal(["FRONT FLIP", "FRONT FLIP ×2"], notes);
        Assert.Equal(140, Reward);   // at once: a result that comes before the note has gone counts them
        // Stopped at about 800 degrees, before a third flip would count at 900. The wait then
        // shows that the end of the note does not pay again.
        Points.targetParent!.Object.Get<Body>()!.AngularVelocity = Vector3.Zero;
        Watch(3);
        Assert.Equal(140, Reward);
    }

    /// <summary>
    /// The second calls, with 90 and 300, bring neither note nor coins, though they are the larger
    /// values. Eight seconds let the three notes pass one after another, until the coroutine has
    /// ended.
    /// </summary>
    [Fact]
    public void Speed_and_distances_pay_once_a_run()
    {
        StartRun();
        Points.AddJumpSpeedPoints(100);
        Points.AddDistancePoints(50);
        Points.AddDistancePoints(90);
        Points.AddTotalDistancePoints(200);
        Points.AddTotalDistancePoints(300);
        Watch(8);
        Assert.Equal(["JUMP SPEED", "LANDING DISTANCE", "TOTAL DISTANCE"], notes);
        Assert.Equal(200 + 150 + 200, Reward);
        Assert.False(Points.pointsNotificationCorutineRunning);
    }

    /// <summary>
    /// The same calls pay 200 and 150 in a plain run.
    /// </summary>
    [Fact]
    public void In_a_mission_only_its_goal_pays()
    {
        StartRun();
        GameManager.liveOps = true;
        Points.AddJumpSpeedPoints(100);
        Points.AddDistancePoints(50);
        Watch(3);
        Assert.Equal((0, 0), (notes.Count, Reward));
    }

    /// <summary>
    /// The second row gives no texts, so shown is an empty array. Both rows pay 100 x 2 + 200 x 1 =
    /// 400; they differ just in what is seen.
    /// </summary>
    [Theory]
    [InlineData(false, "TOTAL DISTANCE")]
    [InlineData(true)]   // the player skips: he sees nothing, and gets all
    public void At_the_end_notes_pay_without_being_shown(bool fromSkip, params string[] shown)
    {
        StartRun();
        Points.SetSpeedUp(true, skipNotifications: true, fromSkip);
        Points.AddJumpSpeedPoints(100);
        Points.AddTotalDistancePoints(200);
        Watch(1.5f);
        Assert.Equal(shown, notes);
        Assert.Equal(400, Reward);
        Assert.False(Points.pointsNotificationCorutineRunning);
    }

    /// <summary>
    /// A stop pays for the points gathered so far, at 5 coins each: 16 pay 80, then 16 + 12 = 28
    /// pay 140. The last second adds no points, yet its stop pays the 28 again.
    /// </summary>
    [Fact]
    public void Each_time_in_the_air_pays_the_earlier_ones_again()
    {
        StartRun();
        Points.useAirTimeInsteadDrift = true;
        // A body at rest becomes the target, so no flip or roll mixes its coins into the sums.
        Turn(Vector3.Zero, 0.1f);
        var rewards = new List<int>();
        foreach (float seconds in new[] { 4, 3, 1 })   // 16 points, 12, and 4, which are too few
        {
            Points.StartAddAirTimePoints();
            Watch(seconds);
            Points.StopAirTimePoints();
            rewards.Add(Reward);
        }
        Assert.Equal([80, 80 + 140, 80 + 140 + 140], rewards);
    }

    [Fact]
    public void Who_still_drifts_as_the_run_ends_is_paid_for_it()
    {
        StartRun();
        Points.useAirTimeInsteadDrift = false;
        Turn(Vector3.Zero, 0.1f);
        Points.AddDriftPoints();
        Watch(4);
        // Nothing has stopped the drift, so the end of the run must close and pay it.
        GameManager.Instance!.EndGameplay();
        Assert.Equal(64, Reward);
    }

    [Fact]
    public void Hits_pay_at_once_and_only_during_a_run()
    {
        StartRun();
        Points.ShowHitNotification(Vector3.Zero, 1000);
        Assert.Equal(1000, Reward);
        // A given amount is paid as it is, while zero draws 10 to 30 coins and no amount at all
        // gives 20 or 25.
        Points.ShowHitNotification(Vector3.Zero, 0);
        Assert.InRange(Reward, 1010, 1030);
        int before = Reward;
        Points.ShowHitNotification(Vector3.Zero);
        Assert.Contains(Reward - before, new[] { 20, 25 });

        GameManager.Instance!.EndGameplay();
        before = Points.currentPoints[(int)PointsManager.PointsType.hit];
        Points.ShowHitNotification(Vector3.Zero, 1000);
        Assert.Equal(before, Points.currentPoints[(int)PointsManager.PointsType.hit]);
    }

    /// <summary>
    /// The prize must pay both as a solid collider and as a trigger. Of the three bodies the first
    /// is no vehicle, the second collects, and the third finds the prize spent.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_thing_with_a_price_pays_the_first_vehicle_that_touches_it(bool isSolid)
    {
        StartRun();
        var prize = new SceneObject("Prize");
        prize.Transform.Position = new Vector3(0, 500, 0);
        prize.Add<BoxCollider>().IsTrigger = !isSolid;
        prize.Add<PointsAddScript>();
        foreach (string layer in new[] { "Default", "Vehicle", "Vehicle" })
        {
            int before = Reward;
            var thing = new SceneObject("Thing") { Layer = Layers.Named(layer) };
            thing.Transform.Position = new Vector3(0, 500, -3);
            thing.Add<BoxCollider>();
            var body = thing.Add<Body>();
            (body.UseGravity, body.Velocity) = (false, new Vector3(0, 0, 10));
            // At 10 units a second the body goes from -3 to about 2 if nothing stops it, so it
            // meets the prize at 0. The height of 500 keeps both away from the rest of the scene.
            Seconds(0.5f);
            EngineObject.Destroy(thing);
            Frames(1);
            // Coins are still at zero only until the first vehicle has been paid, so this picks
            // out that one.
            if (layer == "Vehicle" && before == 0)
                Assert.InRange(Reward, 1000, 1500);
            else
                Assert.Equal(before, Reward);
        }
    }

    [Fact]
    public void Coins_of_hits_at_one_place_can_all_be_read()
    {
        StartRun();
        var ahead = GameManager.Instance!.cam!.Transform;
        for (int i = 0; i < 6; i++)
            Points.ShowHitNotification(ahead.Position + 10 * ahead.Forward, 20);

        var shown = Points.hitNotificationAnimBuffer.Where(t => t.Object.ActiveSelf).Select(t => t.Origin).ToList();
        Assert.Equal(6, shown.Count);
        // Two labels may share a column or a row, but must lie at least 100 apart across or 60
        // apart in height.
        foreach (var a in shown)
            Assert.DoesNotContain(shown, b => a != b && MathF.Abs(a.X - b.X) < 100 && MathF.Abs(a.Y - b.Y) < 60);
        // The check above compares positions by value and so passes over labels at exactly the
        // same place; this one catches them.
        Assert.Equal(6, shown.Distinct().Count());
    }
}
