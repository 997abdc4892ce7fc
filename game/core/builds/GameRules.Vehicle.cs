namespace MultiProject;

/// <summary>The player's vehicle, from the pad to the jump.</summary>
public sealed partial class GameRules
{
    // On the pad

    /// <summary>The vehicle rolls freely before the run; in all other games it is held.</summary>
    public bool RollsOnPad;

    /// <summary>The vehicle keeps to the middle of the track until it jumps, and its engine is heard as it starts.</summary>
    public bool DrivesInLine;

    /// <summary>There is no ramp: the run starts with the jump.</summary>
    public bool StartsInAir;

    /// <summary>The driver doesn't wait in a seat: a launch sends him off.</summary>
    public bool RiderWaitsForLaunch;

    /// <summary>The vehicle's weight sits in its origin.</summary>
    public bool BalancesOnOrigin;

    /// <summary>The vehicle's own two centres of mass always count.</summary>
    public bool HasOwnBalance;

    /// <summary>What presses the vehicle on the track, until the jump.</summary>
    public DownForce DownForces = new();

    // On the track

    /// <summary>The vehicle's speed is the hero's.</summary>
    public bool SpeedIsRiders;

    /// <summary>The driver stays on his vehicle, so all that counts him elsewhere counts the vehicle.</summary>
    public bool CountsVehicle;

    /// <summary>The camera goes its own ways in flight.</summary>
    public bool KeepsCameraTurning;

    /// <summary>A vehicle's own acceleration doesn't count.</summary>
    public bool AcceleratesAlike;

    /// <summary>A car with many wheels has no more torque than one with four.</summary>
    public bool SharesTorque;

    /// <summary>Skid marks run ahead of the wheels by the way of so many frames, so that they don't lag behind in the picture.</summary>
    public float SkidLead = 1.1f;

    /// <summary>The vehicle's wheels leave no more marks after a win.</summary>
    public bool StopsMarksAtWin;

    /// <summary>A slide across the track earns points.</summary>
    public bool PaysDrift;

    /// <summary>Two wheels on the ground are a landing; elsewhere only the hull counts.</summary>
    public bool LandsOnWheels;

    /// <summary>Standing for a while, or driving on and on, ends no run: the vehicle says itself when it is stuck.</summary>
    public bool MayStand;

    // At the jump

    /// <summary>The hull is solid all along.</summary>
    public bool KeepsHullAtJump;

    /// <summary>The time in the air earns points.</summary>
    public bool PaysAirTime;

    /// <summary>After the freeze at the lip the nose always rises by the same turn; elsewhere it differs a little.</summary>
    public bool RisesEvenly;

    /// <summary>Least seconds for which a freeze at the lip lasts.</summary>
    public float ShortestFreeze;

    /// <summary>Seconds after the jump from which on parts come off.</summary>
    public float DamageDelay = 1.5f;

    /// <summary>Seconds of real time after the jump from which on a hit is a hit.</summary>
    public float HitDelay = 0.5f;
}
