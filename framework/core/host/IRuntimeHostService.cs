using System.Collections;
using Talvori.Initialization;
using Tumble.Time;

namespace Talvori.Engine;

/// <summary>Frames, delayed calls and routines for code that is no component of a scene.</summary>
/// <remarks>The events end with the service: subscribe again after a restart of the framework.</remarks>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/runtimeHostServiceType", DefaultType = "Talvori.Engine.RuntimeHostService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IRuntimeHostService : ICoreService
{
    event Action? FrameUpdate;

    /// <summary>Raised in each frame after <see cref="FrameUpdate"/> was heard by everybody.</summary>
    event Action? LateFrameUpdate;

    event Action<bool>? ApplicationPause;
    event Action<bool>? ApplicationFocus;

    /// <summary>Raised before the program ends: the time to save.</summary>
    event Action? ApplicationQuit;

    /// <summary>Raised when the host itself ends.</summary>
    event Action? Disable;

    /// <summary>Calls back after so many seconds of real time, in the next frame at the earliest.</summary>
    void InvokeAfterRealtime(Action? callback, float seconds);

    /// <summary>Calls back after so many seconds of game time: slow motion makes it longer.</summary>
    void InvokeAfter(Action? callback, float seconds);

    /// <summary>Drops the newest pending call of the same method on the same object.</summary>
    void CancelInvokeAfter(Action callback);

    /// <summary>Runs the steps up to their first wait, then goes on frame by frame. Null if the service doesn't run.</summary>
    Routine? StartRoutine(IEnumerator routine);

    /// <param name="completed">Gets the routine once it has run to its end; not if it is stopped or fails.</param>
    Routine? StartRoutine(IEnumerator routine, Action<IEnumerator> completed);

    void StopRoutine(IEnumerator routine);
}
