/*
 * Plays the part of the state service for a test: EnterState and ExitState only log the request,
 * and listeners hear of a switch when the test calls Arrive. The constructor puts the object into
 * Core.States and Dispose sets that to null, so it belongs in a using. MakeActivity creates its
 * service after that, with this state machine in place.
 */
using Talvori.States;

namespace Talvori.Tests.Activity;

sealed class State(string identifier) : IState
{
    public string Identifier => identifier;
    public event Action<IState>? Exited;
    public void Leave() => Exited?.Invoke(this);
}

/// <summary>Stands in the place of the framework's state machine, and switches when the test says so.</summary>
sealed class StateMachine : CoreService, IStateService, IDisposable
{
    public readonly List<string> log = [];

    public StateMachine()
    {
        _ = Core.IsInitialized;
        // States is static, hence the null target; reflection finds the setter by name.
        typeof(Core).GetProperty(nameof(Core.States))!.SetValue(null, this);
    }

    public void Dispose() => typeof(Core).GetProperty(nameof(Core.States))!.SetValue(null, null);

    /// <summary>One that knows the state machine; the framework's own started without.</summary>
    public IActivityService MakeActivity()
    {
        var activity = new ActivityService();
        ((ICoreServiceBase)activity).Initialize();
        return activity;
    }

    public bool IsStarted { get; set; }
    public bool IsShuttingDown => false;
    public bool IsSwitchingState { get; set; }
    public event Action? StartSucceeded;
    public event StateSwitchAction? ActiveStateChanged;
    public void Start() { IsStarted = true; StartSucceeded?.Invoke(); }
    /// <summary>
    /// The flag falls before the event, so listeners see the switch as finished.
    /// </summary>
    public void Arrive(IState state) { IsSwitchingState = false; ActiveStateChanged?.Invoke(null, state); }
    public void StartUp() { }
    public void ShutDown(Action finished) => finished();
    public void EnterState(string identifier) { log.Add("enter " + identifier); IsSwitchingState = true; }
    public void ExitState(IState state) => log.Add("exit " + state.Identifier);
    public void ProcessBackRequest() { }
    protected override void Initialize() { }
    protected override void Deinitialize() { }
}
