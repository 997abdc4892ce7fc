using Hurtle.Vehicles;
using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>The player's vehicle, from the pad to the jump.</summary>
public static partial class BuildRules
{
    // On the pad

    /// <summary>Rolls freely before the run; all others are held.</summary>
    public static readonly BuildSet RollsOnPad = new(Corvanth);

    /// <summary>Keeps to the middle of the track until it jumps, and starts its engine for all to hear.</summary>
    public static readonly BuildSet DrivesInLine = BaseCar | new BuildSet(Trevask);

    /// <summary>There is no ramp: the run starts with the jump.</summary>
    public static readonly BuildSet StartsInAir = PersonAndRagdoll | OffRoad;

    /// <summary>The driver doesn't wait in a seat: a launch sends him off.</summary>
    public static readonly BuildSet RiderWaitsForLaunch = LaunchesHero | OffRoad;

    /// <summary>Its weight sits in the vehicle's origin.</summary>
    public static readonly BuildSet BalancesOnOrigin = new(Rosmarel, Yarrowin, Lindqvor);

    /// <summary>Always uses the vehicle's own two centres of mass.</summary>
    public static readonly BuildSet HasOwnBalance = new(Kestrow);

    /// <summary>Presses the vehicle on the track, until the jump.</summary>
    public static readonly ByBuild<DownForce> DownForces = new(new(10000, 6000))
    {
        { new BuildSet(Kestrow, Quenvar, Sablenor, Trevask, Corvanth, Glenvore), new(15000, 9000) },
        { Wyndrel, new(5000, 2500) },
        { Lindqvor, new(20000, 12500, AlongWorld: true) },
    };

    // On the track

    /// <summary>The vehicle's speed is the hero's.</summary>
    public static readonly BuildSet SpeedIsRiders = TwoWheeler | PersonAndRagdoll;

    /// <summary>The driver stays on his vehicle, so all that counts him elsewhere counts the vehicle.</summary>
    public static readonly BuildSet CountsVehicle = new(Kestrow);

    /// <summary>Goes its own ways with the camera in flight.</summary>
    public static readonly BuildSet KeepsCameraTurning = new(Eskavel, Galdrith, Ombrisk, Quenvar, Ulmbrae, Vardelle, Wyndrel, Corvanth);

    /// <summary>A vehicle's own acceleration doesn't count.</summary>
    public static readonly BuildSet AcceleratesAlike = TwoWheeler;

    /// <summary>A car with many wheels has no more torque than one with four.</summary>
    public static readonly BuildSet SharesTorque = new(Nethrin, Pallaway);

    /// <summary>Skid marks run ahead of the wheels by the way of so many frames, so that they don't lag behind in the picture.</summary>
    public static readonly ByBuild<float> SkidLead = new(1.1f) { { Heavy | OffRoad, 1.5f } };

    /// <summary>After a win its wheels leave no more marks.</summary>
    public static readonly BuildSet StopsMarksAtWin = Planes;

    /// <summary>A slide across the track earns points.</summary>
    public static readonly BuildSet PaysDrift = BaseCar;

    /// <summary>Two wheels on the ground are a landing; elsewhere only the hull counts.</summary>
    public static readonly BuildSet LandsOnWheels = new BuildSet(Trevask) | OffRoad;

    /// <summary>Standing for a while, or driving on and on, ends no run: the vehicle says itself when it is stuck.</summary>
    public static readonly BuildSet MayStand = OffRoad;

    // At the jump

    /// <summary>The hull is solid all along.</summary>
    public static readonly BuildSet KeepsHullAtJump = TwoWheeler;

    /// <summary>The time in the air earns points.</summary>
    public static readonly BuildSet PaysAirTime = new(Eskavel, Galdrith, Calvique, Harrowen, Kestrow, Ombrisk);

    /// <summary>After the freeze at the lip the nose always rises by the same turn; elsewhere it differs a little.</summary>
    public static readonly BuildSet RisesEvenly = new BuildSet(Calvique, Eskavel, Galdrith, Harrowen, Kestrow) | Heavy | OffRoad;

    /// <summary>Least seconds for which a freeze at the lip lasts.</summary>
    public static readonly ByBuild<float> ShortestFreeze = new(0) { { BaseCar, 0.1f } };

    /// <summary>Seconds after the jump from which on parts come off.</summary>
    public static readonly ByBuild<float> DamageDelay = new(1.5f) { { Wyndrel, 0.4f } };

    /// <summary>Seconds of real time after the jump from which on a hit is a hit.</summary>
    public static readonly ByBuild<float> HitDelay = new(0.5f) { { Ulmbrae, 1.25f } };
}
