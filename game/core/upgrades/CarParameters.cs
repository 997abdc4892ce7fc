namespace Hurtle;

public sealed partial class CarParameterManager
{
    /// <summary>What the upgrades make of a vehicle.</summary>
    public sealed class CarParameters
    {
        /// <summary>Peak of the tyres' forward friction: the slip where it lies, and its strength.</summary>
        public float frictionSlip, frictionValue;

        /// <summary>Strongest pull of the motor.</summary>
        public float torque;

        /// <summary>Extra acceleration on the slope.</summary>
        public float accelerationBoost;

        /// <summary>Push of the boost in the air, and the seconds that it lasts.</summary>
        public float flyingBoost, flyingBoostTime;

        /// <summary>Help at the lip, up to 1.1.</summary>
        public float jumpBoost;

        /// <summary>Coins of a run are multiplied by it.</summary>
        public float coinsMultiplier;

        /// <summary>Carried along; nothing reads it.</summary>
        public float offlineEarning;

        /// <summary>Speed of time at the start of a run.</summary>
        public float startTimeScale;

        /// <summary>How hard vehicles that fly push themselves ahead.</summary>
        public float speedAcceleratioForce;

        /// <summary>How fast flyers may rise.</summary>
        public float maxUpVelocity;

        /// <summary>The highest speed in km/h; -1 for none.</summary>
        public float speedLimit = -1;
    }
}
