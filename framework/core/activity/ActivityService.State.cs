using Talvori.Logging;
using Talvori.States;

namespace Talvori;

/// <summary>The state of its own that being busy has in a build with a state machine. It may have to wait for that machine, or for another switch.</summary>
public sealed partial class ActivityService
{
    /// <summary>What an entry or an exit waits for before it can go on.</summary>
    enum Awaited
    {
        Nothing,
        StateMachine,
        StateSwitch,

        /// <summary>Others have left the state: it comes back after theirs.</summary>
        Return,

        /// <summary>The last one has left while the state was still on its way.</summary>
        ActivityStateToLeave,
    }

    IState? activityState;
    Awaited awaited;

    void EnterStateWhenPossible(IStateService states)
    {
        if (states.IsShuttingDown)
        {
            Log.Warning("Activity attempting to enter activity state while state machine is shutting down. This is a prohibited action.");
            awaited = Awaited.StateMachine;
        }
        else if (!states.IsStarted)
        {
            Log.Info("Activity awaiting for state machine startup.");
            awaited = Awaited.StateMachine;
        }
        else if (states.IsSwitchingState)
        {
            Log.Info("Activity awaiting for end of state transition.");
            awaited = Awaited.StateSwitch;
        }
        else
            EnterState(states);
    }

    void EnterState(IStateService states)
    {
        if (string.IsNullOrEmpty(config.activityStateKey))
        {
            Log.Error("Activity State in activity config is not configured. Check ActivityConfig.");
            return;
        }
        Log.InfoFormat("Enter ActivityState '{0}'", config.activityStateKey);
        states.EnterState(config.activityStateKey);
    }

    void OnStateMachineStarted()
    {
        if (awaited != Awaited.StateMachine)
            return;
        awaited = Awaited.Nothing;
        EnterStateWhenPossible(Core.States!);
    }

    void OnActiveStateChanged(IState? previous, IState? current)
    {
        if (Core.States is not { IsSwitchingState: false } states || Core.IsDeinitializing)
            return;
        if (awaited is Awaited.StateSwitch or Awaited.Return)
        {
            bool returns = awaited == Awaited.Return;
            awaited = Awaited.Nothing;
            if (returns)
                window.ShowAgain();
            EnterState(states);
        }
        else if (current?.Identifier == config.activityStateKey)
        {
            Log.InfoFormat("ActivityState became active over '{0}'", previous);
            OnActivityStateActive(current);
        }
    }

    void OnActivityStateActive(IState state)
    {
        if (entered.IsUnlocked && awaited != Awaited.ActivityStateToLeave)
        {
            Log.Warning("Activity State became active without use of Core.Activity service. This is not recommended." +
                "Use 'Core.Activity.Enter' instead of manipulating ActivityState yourself.");
            return;
        }
        if (activityState is null)
        {
            activityState = state;
            state.Exited += OnActivityStateLeftByOthers;
        }
        if (awaited == Awaited.ActivityStateToLeave)
        {
            awaited = Awaited.Nothing;
            HideAndExit();
            return;
        }
        window.Show(enterWithTransition, () => FinishEntering(true), () =>
        {
            if (activityState is null)
                return;   // left by others meanwhile: the window returns with the state
            OnShowCancelled();
            if (TakeState() is { } held)
                Core.States?.ExitState(held);
        });
    }

    /// <summary>The mode goes on: its state returns after the next one.</summary>
    void OnActivityStateLeftByOthers(IState state)
    {
        TakeState();
        if (entered.IsUnlocked)
            return;
        Log.Info("ActivityState exited. It will be resumed once next state is loaded.");
        awaited = Awaited.Return;
        window.HideForNow();
    }

    IState? TakeState()
    {
        var held = activityState;
        held?.Exited -= OnActivityStateLeftByOthers;
        activityState = null;
        return held;
    }
}
