/*
 * Plays the test level from menu to result and judges it by the events that the game reports. Note
 * records the first time and values of each event; Begin loads the level and starts a run; Play
 * adds the player's pointer and returns the distance. The tests then compare times, order and
 * distances from that record, or press the skip key at different stages. The record outlives a run
 * unless Play clears it.
 */
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Vehicles;

/// <summary>Whole runs on the test ramp, with all that the game has.</summary>
public class RunTests : GameTest
{
    readonly Dictionary<string, (float At, Dictionary<string, object?> Values)> events = [];

    /// <summary>
    /// Paired with Dispose: without the removal there, this instance would go on receiving reports
    /// after its test is over.
    /// </summary>
    public RunTests() => Report.Written += Note;

    public override void Dispose()
    {
        Report.Written -= Note;
        base.Dispose();
    }

    void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        // A span can't be kept after the call, so its values are copied. Of equal names the last
        // value stays, while of equal events TryAdd keeps the first.
        var kept = new Dictionary<string, object?>();
        foreach (var (name, value) in values)
            kept[name] = value;
        events.TryAdd(what, (Clock.Real, kept));
    }

    /// <summary>
    /// Throws if either event is missing, which fails the test too.
    /// </summary>
    float Between(string from, string to) => events[to].At - events[from].At;

    /// <summary>
    /// The counters are set before the level loads, and the run starts only once the manager says
    /// that it can.
    /// </summary>
    static void Begin()
    {
        Prefs.SetInt("attemptsCounter", 10);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 10);
        Scenes.Load("test/run");
        Frames(1);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        GameManager.Instance!.StartGameplay();
    }

    /// <param name="release">Seconds after the start at which the player lets go.</param>
    int Play(float release)
    {
        // Needed before each run, as otherwise the first run's times and distance would stay in
        // place.
        events.Clear();
        Begin();
        Controls.SetPointer(true);
        float start = Clock.Real;
        // The condition is polled, so it also serves to let go of the pointer in time. A release
        // of 60 equals the time limit and so means holding on to the end.
        WaitFor(() =>
        {
            if (Clock.Real - start > release)
                Controls.SetPointer(false);
            return !GameManager.inGameplay;
        }, "the result", 60);
        Controls.SetPointer(false);
        return (int)events["RunEnd"].Values["distance"]!;
    }

    [Fact]
    public void A_run_is_a_drive_a_flight_and_a_crash_of_the_right_length_and_holding_on_pays()
    {
        int shortHold = Play(release: 2);
        int longHold = Play(release: 60);

        // These times belong to the second run, the long hold, since Play has cleared those of the
        // first.
        Assert.InRange(Between("OnGameplayStart", "OnCarJumpEvent"), 5, 8);
        Assert.InRange(Between("OnCarJumpEvent", "OnFirstCollisionEvent"), 3, 6);
        Assert.InRange(Between("OnFirstCollisionEvent", "OnGameplayStop"), 1, 20);
        // Relies on the dictionary giving its keys in the order in which they were added.
        // OnGameplayStart is left out, as its name doesn't end in Event.
        Assert.Equal(["OnStartGameEvent", "OnParametersSetEvent", "OnCarJumpEvent", "OnFirstCollisionEvent", "RunEnd", "OnGameplayStop"],
            events.Keys.Where(k => k is "RunEnd" or "OnGameplayStop" || k.EndsWith("Event")));
        Assert.True(longHold > shortHold * 1.5f, $"{shortHold} m, and {longHold} m when held");
    }

    [Fact]
    public void The_skip_key_restarts_on_the_track_and_ends_the_run_with_a_bang_in_the_air()
    {
        Begin();
        var first = GameManager.Instance;
        Seconds(2);
        first!.ButtonSoftResetGameplay();
        // The old manager could still answer that it is ready, so a different instance is asked
        // for as well.
        WaitFor(() => GameManager.Instance != first && GameManager.Instance is { CanStartGameplay: true }, "the level to begin again");
        Assert.DoesNotContain("RunEnd", events.Keys);

        Begin();
        Controls.SetPointer(true);
        // The record wasn't cleared, but the first attempt ended after 2 s, long before its jump,
        // so this waits for the second one's.
        WaitFor(() => events.ContainsKey("OnCarJumpEvent"), "the jump", 15);
        var vehicle = NewCarCounterManager.Instance!.CarScript!;
        Assert.Equal(Freeze.Rotation, vehicle.rigid!.Freeze);   // or its nose would drop over the lip
        Seconds(1.2f);
        Assert.NotEqual(Freeze.Rotation, vehicle.rigid.Freeze);
        GameManager.Instance!.ButtonSoftResetGameplay();
        Assert.True(vehicle.hasReseted && !vehicle.rigid!.IsKinematic);   // it falls on as a black wreck, without its driver
        Assert.Equal(vehicle.blackDestroyColor, vehicle.carDamageController!.blendedMesh[0].SharedMaterials[0]!.paint);
        Assert.All(RagdollController.Ins!.ragdollObject!.AllInChildren<Renderer>(), r => Assert.NotEqual(vehicle.blackDestroyColor, r.SharedMaterials[0]?.paint));
        Assert.False(vehicle.SceneWin());   // what was lost can't be won any more
        GameManager.Instance.ButtonSoftResetGameplay();
        Assert.True(GameManager.inGameplay);   // nor is the result, by an impatient press
        WaitFor(() => !GameManager.inGameplay, "the result", 5);
        int distance = (int)events["RunEnd"].Values["distance"]!;
        Assert.True(distance > 20);

        // Behind the result the driver comes down near there, and the camera with him.
        var driver = RagdollController.Ins!;
        Assert.Contains(driver.ragdollObject!.AllInChildren<Renderer>(), r => r.Enabled);
        WaitFor(() => driver.position.Y < 4, "him to come down", 8);
        Assert.InRange(driver.position.Z, distance - 5, distance + 12);   // how he bounces on from so high is luck
        Seconds(5);
        // The camera must have come down with him, to within 1 m of his height.
        Assert.InRange(CameraMove.Instance!.Transform.Position.Y - driver.position.Y, -1, 1);
    }
}
