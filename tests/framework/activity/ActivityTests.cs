/*
 * Checks that an activity stays entered while at least one holder is in, and that every Enter or
 * Exit passes its callback a bool for whether it took effect. The first test uses the service from
 * Core; the others build one over a StateMachine whose switches finish only when the test calls
 * Arrive. Callbacks write to a shared log, so their order is compared along with their outcomes.
 */
namespace Talvori.Tests.Activity;

public class ActivityTests : FrameworkTest
{
    readonly List<string> log = [];

    Action<bool> Note(string what) => success => log.Add($"{what} {success}");

    [Fact]
    public void The_application_is_busy_until_the_last_holder_leaves()
    {
        var activity = Core.Activity!;
        activity.Enter(Note("first in"));
        activity.Enter(Note("second in"));
        activity.Exit(Note("first out"));
        Assert.True(activity.IsEntered);
        activity.Exit(Note("second out"));
        Assert.False(activity.IsEntered);
        Assert.Equal(["first in True", "second in True", "first out True", "second out True"], log);
        activity.Exit(Note("nobody out"));
        Assert.Equal("nobody out False", log[^1]);
        ExpectError("Trying to exit Activity when it was not entered.");
    }

    [Fact]
    public void With_a_state_machine_it_is_busy_in_a_state_of_its_own()
    {
        using var states = new StateMachine();
        var activity = states.MakeActivity();
        var busy = new State("activity");

        activity.Enter(Note("in"));
        activity.Exit(Note("out before the start"));
        activity.Enter(Note("in"));
        // Before the start an Enter is only remembered; the state is requested once Start has run.
        Assert.Empty(states.log);
        states.Start();
        states.Arrive(busy);
        Assert.Equal(["in False", "out before the start True", "in True"], log);

        busy.Leave();   // by others: it returns after the next state
        states.Arrive(new State("menu"));
        states.Arrive(busy);
        activity.Exit(Note("out"));
        // The second "enter" is the answer to Leave: a holder was still in, so the activity asked
        // for its state again.
        Assert.Equal(["enter activity", "enter activity", "exit activity"], states.log);

        log.Clear();
        activity.Enter(Note("in"));
        activity.Exit(Note("out, cancelled"));
        // An Enter that comes before the exit is complete cancels it, so that exit hears False.
        activity.Enter(Note("in again"));
        states.Arrive(busy);
        Assert.Equal(["out, cancelled False", "in again True", "in True"], log);
    }

    [Fact]
    public void Who_leaves_while_the_state_returns_is_out_once_it_is_there()
    {
        using var states = new StateMachine();
        var activity = states.MakeActivity();
        var busy = new State("activity");
        states.Start();
        activity.Enter();
        states.Arrive(busy);
        busy.Leave();
        states.Arrive(new State("menu"));
        bool isOut = false;
        // The state is still on its way back here, so the exit can be complete only after the next
        // Arrive.
        activity.Exit(success => isOut = success);
        states.Arrive(busy);
        Assert.True(isOut);
        Assert.Equal("exit activity", states.log[^1]);
    }
}
