namespace Hurtle.Vehicles;

public sealed partial class RearWheelDrive
{
    /// <summary>The moments of a run: for this vehicle's own content, and for anybody.</summary>
    public sealed class AdditionalEvents
    {
        /// <summary>Called when the upgrades take over: for what belongs to the vehicle.</summary>
        public AuthoredEvent ParametersSetEvent = new(), CarJumpEvent = new(), FirstCollisionEvent = new(), StartVehicleEvent = new(), StopVehicleEvent = new();

        /// <summary>The way down begins: the upgrades work from here on.</summary>
        public static event Action? OnParametersSetEvent;

        /// <summary>The vehicle leaves the ramp.</summary>
        public static event Action? OnCarJumpEvent;

        /// <summary>The first hit after the jump, and each hit after it.</summary>
        public static event Action? OnFirstCollisionEvent, OnCollisionEvent;

        /// <summary>Raised as the run starts.</summary>
        public static event Action? OnStartGameEvent;

        /// <summary>The run ends at a finish.</summary>
        public static event Action? OnDoEndGameEvent;

        /// <param name="global">Tells everybody, not only the vehicle's own content.</param>
        public void OnParametersSet(bool global) => Raise(ParametersSetEvent, global ? OnParametersSetEvent : null);

        /// <inheritdoc cref="OnParametersSet"/>
        public void OnCarJump(bool global) => Raise(CarJumpEvent, global ? OnCarJumpEvent : null);

        /// <inheritdoc cref="OnParametersSet"/>
        public void OnFirstCollision(bool global) => Raise(FirstCollisionEvent, global ? OnFirstCollisionEvent : null);

        /// <inheritdoc cref="OnParametersSet"/>
        public void OnCollision(bool global) => Events.Raise(global ? OnCollisionEvent : null);

        /// <inheritdoc cref="OnParametersSet"/>
        public void OnStartGame(bool global) => Raise(StartVehicleEvent, global ? OnStartGameEvent : null);

        /// <inheritdoc cref="OnParametersSet"/>
        public void OnDoEndGame(bool global) => Raise(StopVehicleEvent, global ? OnDoEndGameEvent : null);

        static void Raise(AuthoredEvent own, Action? everybody)
        {
            own.Invoke();
            Events.Raise(everybody);
        }

        internal static void Reset() =>
            OnParametersSetEvent = OnCarJumpEvent = OnFirstCollisionEvent = OnCollisionEvent = OnStartGameEvent = OnDoEndGameEvent = null;
    }
}
