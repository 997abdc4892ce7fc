using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>What a vehicle's template says about it.</summary>
public sealed partial class RearWheelDrive
{
    // Who hears of its run

    /// <summary>The moments of this vehicle's run, for its own content.</summary>
    public AdditionalEvents additionalEvents = new();

    /// <summary>The run starts and ends; it was lost; it fell into water.</summary>
    public AuthoredEvent OnCarStartEvent = new(), OnCarStopEvent = new(), OnResetTriggeredEvent = new(), OnWaterTriggeredEvent = new();

    /// <summary>A boost starts or stops.</summary>
    public AuthoredEvent<bool> OnBoostStateChanged = new();

    // Its parts

    /// <summary>What dents, and what comes off.</summary>
    public CarDamageController? carDamageController;

    /// <summary>The driver; a vehicle without one is its own.</summary>
    public RagdollController? ragdollController;

    /// <summary>Says how stiff its springs are, and makes them stiffer at full speed.</summary>
    public EasySuspension? easySuspension;

    /// <summary>A collider that only helps on the track: gone from the jump on.</summary>
    public SceneObject? capsuleHelper;

    /// <summary>Go with the vehicle, wherever they hang.</summary>
    public List<SceneObject> destroyWithVehicle = [];

    // Driving

    /// <summary>Newton metres on each driven wheel, until the upgrades take over on the way down.</summary>
    public float maxTorque = 300;

    /// <summary>Strength of the brakes, in tens of newton metres.</summary>
    public float maxAngle = 30;

    /// <summary>Never gets slower before the jump.</summary>
    public bool forceDontSlowDownBeforeJump;

    /// <summary>Climbs a hill: all wheels pull, and less the longer the screen is held.</summary>
    public bool climbingGame;

    /// <summary>Keeps to the speed limit of its engine's level.</summary>
    public bool useSpeedLimitClamp;

    /// <summary>Crosses a ramp as long as a valley: its wheels drive by the boost, and stop it near the goal.</summary>
    public bool itsDunmarra;

    /// <summary>Factor on what the engine upgrade adds on the way down.</summary>
    public float performanceAccelerationMultiplier = 1;

    // Balance

    /// <summary>The vehicle's weight sits where the next two fields say: on the track, and from the jump on.</summary>
    public bool useCustomCenterOfMass;
    public Vector3 myCenterOfMassBeforeJump, myCenterOfMass = new(0, 0.5f, -0.5f);

    /// <summary>The first hit puts the weight back to where the body had it.</summary>
    public bool useOriginCenterOfMassAfterCrash;

    // Flight

    /// <summary>Factors on the strength of its boost, and on how long that lasts.</summary>
    public float boostMultiplier = 1, boostTimeMultiplier = 1;

    /// <summary>Boosts with its wheels on the ground too.</summary>
    public bool canUseBoostOnGround;

    /// <summary>An empty tank blows it up.</summary>
    public bool destroyOnBoostEnd;

    /// <summary>The boost isn't felt in the hand.</summary>
    public bool dontVibrateOnBoost;

    /// <summary>Hovers or flaps from the pad to the first hit. Such a vehicle has no engine to hear, and loses its wheels at the jump.</summary>
    public AnimatedObject? flyingAnimation;
    public ParticleSystem[] flyingParticles = [];

    /// <summary>Shown in flight.</summary>
    public SceneObject? flyParticles;

    // Turning by drags

    /// <summary>A drag turns only the camera.</summary>
    public bool useTurnOnlyForCamera;

    /// <summary>A drag rolls it in the air: from the second pass through the levels on, or from the first run on.</summary>
    public bool useInputRotation, useInputRotationFromFirstGame;

    /// <summary>The first of these two waits for the second pass.</summary>
    public bool useRotationOnlyWhenTurn;

    /// <summary>How fast it rolls to where the drag wants it, per second, and how far: in degrees.</summary>
    public float inputRotationSpeed = 1, inputRotationMinMax = 90;

    /// <summary>Steers by itself while the screen is held: so many degrees a frame, also before the jump.</summary>
    public bool useInputConstantForce;
    public float inputConstantForceZ;
    public bool inputConstantBeforeJump = true;

    // Hits

    /// <summary>What it may touch without being hit.</summary>
    public LayerMask vehicleLayerMask;

    /// <summary>Hears no touch at all.</summary>
    public bool INACTIVE;

    /// <summary>Loses its wheels at the first hit.</summary>
    public bool disableAllWheelOnFirstHit;

    /// <summary>What is left of its speed in water, and how much of it the water takes in a second.</summary>
    public float waterVelocityFactor = 0.25f, waterDragFactor = 2;

    // Its end

    /// <summary>Blown up, it stays as a black wreck of this colour; else it vanishes.</summary>
    public bool blackOnDestroy;
    public Colour blackDestroyColor = new(0.16f, 0.16f, 0.16f);

    /// <summary>Belong to the wreck alone.</summary>
    public SceneObject[] destroyObjects = [];

    /// <summary>Parts that come off as the vehicle turns into a wreck.</summary>
    public CarPart[] destroyCarParts = [];

    /// <summary>One of these is heard when it blows up.</summary>
    public SfxManager.ClipType[] destroyClips = [];

    /// <summary>A scene that waits where it lands.</summary>
    public SceneObject? happyEndingObject;

    /// <summary>The place for the wreck in <see cref="happyEndingObject"/>: there the vehicle lies, as it is by then.</summary>
    public Transform? wreckPlace;

    // Looks

    public ParticleSystem[] exhoustParticles = [];

    /// <summary>Flames of the boost: behind the driver, and behind the vehicle.</summary>
    public ParticleSystem[] boostParticles = [], boostParticlesOnVehicle = [];

    /// <summary>Have the brake lights among their materials, and at which place.</summary>
    public Renderer? stopMatRend, stopMatRend2;
    public int stopMatIndex;

    /// <summary>Glows while it brakes at the end.</summary>
    public SceneObject? brakeLightsObject;

    /// <summary>Metres: how wide its skid marks are, and how far outside the wheels.</summary>
    public float skidmarkWidth = 0.33f, skidmarkDeltaPosX;

    /// <summary>Names of wheels that leave no marks.</summary>
    public List<string> ignoreSkidMarksOnWheels = [];

    /// <summary>Play from the start of the run.</summary>
    public AnimatedObject[] startAnimations = [];

    /// <summary>Play on the pad, until the run starts.</summary>
    public AnimatedObject[] burningAnims = [];
    public ParticlesEnabler[] burningPartciles = [];

    // Sounds

    /// <summary>What drives it: decides how its engine sounds. Aeroplanes and helicopters also boost on the ground.</summary>
    public bool itsElectricCar, itsAirplane, itsSkateboard, itsHelicopter;

    /// <summary>The engine runs on after the jump.</summary>
    public bool stopEngineSoundOnEndGame;

    /// <summary>Has an engine of its own: the loop, its volume, the pitch at rest and at most, and how much each m/s adds.</summary>
    public bool useCustomPitchValues;
    public SfxManager.ClipType customPitchEngineSound = SfxManager.ClipType.engineLoop;
    public float customEngineSoundVolume = 1, customMinPitch = 0.1f, customMaxPitch = 2, customSpeedFactorPitch = 0.03f;

    /// <summary>The vehicle's own engine is heard before the run already, at so much of its lowest pitch.</summary>
    public bool playCustomPitchEngineAtStart;
    public float customPitchEngineAtStartFactor = 0.8f;

    /// <summary>A shout at the jump, and how often it comes: 1 is always.</summary>
    public SfxManager.ClipType customJumpSound;
    public float customSoundChance = 0.25f;

    /// <summary>Between which pitches each boost starts.</summary>
    public Vector2 boostStartSoundPitch = Vector2.One;

    // For authors

    /// <summary>Logs every place where it touches something, or every trigger that it enters.</summary>
    public bool DEBUG, SHOW_TRIGGER_DEBUG;

    /// <summary>m/s with which it leaps off as the run starts, and what each level of its engine adds, up to the most.</summary>
    public float startKick, startKickPerLevel, mostStartKick = 12;
}
