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

    /// <summary>Called when the run starts, when it ends, when it is lost, and when the vehicle falls into water.</summary>
    public AuthoredEvent OnCarStartEvent = new(), OnCarStopEvent = new(), OnResetTriggeredEvent = new(), OnWaterTriggeredEvent = new();

    /// <summary>Called when a boost starts or stops.</summary>
    public AuthoredEvent<bool> OnBoostStateChanged = new();

    // Its parts

    /// <summary>What dents, and what comes off.</summary>
    public CarDamageController? carDamageController;

    /// <summary>The driver; a vehicle without one is its own.</summary>
    public RagdollController? ragdollController;

    /// <summary>How stiff the springs are; they get stiffer at full speed.</summary>
    public EasySuspension? easySuspension;

    /// <summary>A collider that only helps on the track: gone from the jump on.</summary>
    public SceneObject? capsuleHelper;

    /// <summary>Objects that are destroyed with the vehicle, wherever they hang.</summary>
    public List<SceneObject> destroyWithVehicle = [];

    // Driving

    /// <summary>Newton metres on each driven wheel, until the upgrades take over on the way down.</summary>
    public float maxTorque = 300;

    /// <summary>Strength of the brakes, in tens of newton metres.</summary>
    public float maxAngle = 30;

    /// <summary>The vehicle never gets slower before the jump.</summary>
    public bool forceDontSlowDownBeforeJump;

    /// <summary>The vehicle climbs a hill: all wheels pull, and less the longer the screen is held.</summary>
    public bool climbingGame;

    /// <summary>The vehicle keeps to the speed limit of its engine's level.</summary>
    public bool useSpeedLimitClamp;

    /// <summary>The vehicle crosses a ramp as long as a valley: its wheels drive by the boost, and stop it near the goal.</summary>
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

    /// <summary>The boost also works with the wheels on the ground.</summary>
    public bool canUseBoostOnGround;

    /// <summary>The vehicle blows up once its tank is empty.</summary>
    public bool destroyOnBoostEnd;

    /// <summary>The boost isn't felt in the hand.</summary>
    public bool dontVibrateOnBoost;

    /// <summary>
    /// An animation for a vehicle that hovers or flaps from the pad to the first hit. Such a vehicle has no engine to hear, and loses its wheels
    /// at the jump.
    /// </summary>
    public AnimatedObject? flyingAnimation;
    public ParticleSystem[] flyingParticles = [];

    /// <summary>What is shown in flight.</summary>
    public SceneObject? flyParticles;

    // Turning by drags

    /// <summary>A drag turns only the camera.</summary>
    public bool useTurnOnlyForCamera;

    /// <summary>A drag rolls the vehicle in the air. From the second pass through the levels on it also steers it; with the second field from the first run on.</summary>
    public bool useInputRotation, useInputRotationFromFirstGame;

    /// <summary>With the first field, drags roll the vehicle only where they also steer it.</summary>
    public bool useRotationOnlyWhenTurn;

    /// <summary>How fast the vehicle rolls to where the drag wants it, per second, and how far: in degrees.</summary>
    public float inputRotationSpeed = 1, inputRotationMinMax = 90;

    /// <summary>The vehicle steers by itself while the screen is held: so many degrees a frame, also before the jump.</summary>
    public bool useInputConstantForce;
    public float inputConstantForceZ;
    public bool inputConstantBeforeJump = true;

    /// <summary>Between number walls: metres that the vehicle may go further aside than others, and how fast it goes to where a drag wants it, a second.</summary>
    public float minMaxPosAddDiffX, inputMoveSpeed3 = 10;

    // Hits

    /// <summary>Layers of what the vehicle may touch without being hit.</summary>
    public LayerMask vehicleLayerMask;

    /// <summary>The vehicle notices no touch at all.</summary>
    public bool INACTIVE;

    /// <summary>The vehicle loses its wheels at the first hit.</summary>
    public bool disableAllWheelOnFirstHit;

    /// <summary>What is left of its speed in water, and how much of it the water takes in a second.</summary>
    public float waterVelocityFactor = 0.25f, waterDragFactor = 2;

    // Its end

    /// <summary>A vehicle that blew up stays as a black wreck of this colour; else it vanishes.</summary>
    public bool blackOnDestroy;
    public Colour blackDestroyColor = new(0.16f, 0.16f, 0.16f);

    /// <summary>What belongs to the wreck alone.</summary>
    public SceneObject[] destroyObjects = [];

    /// <summary>Parts that come off as the vehicle turns into a wreck.</summary>
    public CarPart[] destroyCarParts = [];

    /// <summary>Sounds of which one is heard when the vehicle blows up.</summary>
    public SfxManager.ClipType[] destroyClips = [];

    /// <summary>A scene that waits where the vehicle lands, or <see cref="EndScenes"/>.</summary>
    public SceneObject? happyEndingObject;

    // Looks

    public ParticleSystem[] exhoustParticles = [];

    /// <summary>Flames of the boost: behind the driver, and behind the vehicle.</summary>
    public ParticleSystem[] boostParticles = [], boostParticlesOnVehicle = [];

    /// <summary>What has the brake lights among its materials, and at which place.</summary>
    public Renderer? stopMatRend, stopMatRend2;
    public int stopMatIndex;

    /// <summary>What glows while the vehicle brakes at the end.</summary>
    public SceneObject? brakeLightsObject;

    /// <summary>Metres: how wide its skid marks are, and how far outside the wheels.</summary>
    public float skidmarkWidth = 0.33f, skidmarkDeltaPosX;

    /// <summary>Names of wheels that leave no marks.</summary>
    public List<string> ignoreSkidMarksOnWheels = [];

    /// <summary>Animations that play from the start of the run.</summary>
    public AnimatedObject[] startAnimations = [];

    /// <summary>Animations that play on the pad, until the run starts.</summary>
    public AnimatedObject[] burningAnims = [];
    public ParticlesEnabler[] burningPartciles = [];

    // Sounds

    /// <summary>What drives the vehicle: that decides how its engine sounds. Aeroplanes and helicopters also boost on the ground.</summary>
    public bool itsElectricCar, itsAirplane, itsSkateboard, itsHelicopter;

    /// <summary>The engine runs on after the jump.</summary>
    public bool stopEngineSoundOnEndGame;

    /// <summary>
    /// The vehicle has an engine sound of its own: the loop, its volume, the pitch at rest and at most, and how much each m/s adds.
    /// </summary>
    public bool useCustomPitchValues;
    public SfxManager.ClipType customPitchEngineSound = SfxManager.ClipType.engineLoop;
    public float customEngineSoundVolume = 1, customMinPitch = 0.1f, customMaxPitch = 2, customSpeedFactorPitch = 0.03f;

    /// <summary>The vehicle's own engine is heard before the run already, at so much of its lowest pitch.</summary>
    public bool playCustomPitchEngineAtStart;
    public float customPitchEngineAtStartFactor = 0.8f;

    /// <summary>A shout at the jump, and how often it comes: 1 is always.</summary>
    public SfxManager.ClipType customJumpSound;
    public float customSoundChance = 0.25f;

    /// <summary>The pitch with which each boost starts lies between these.</summary>
    public Vector2 boostStartSoundPitch = Vector2.One;

    // For authors

    /// <summary>Logs every place where it touches something, or every trigger that it enters.</summary>
    public bool DEBUG, SHOW_TRIGGER_DEBUG;

    /// <summary>m/s with which the vehicle leaps off as the run starts, what each level of its engine adds, and the most.</summary>
    public float startKick, startKickPerLevel, mostStartKick = 12;
}
