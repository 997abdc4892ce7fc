using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>
/// The moment in which a level throws a hero who has no vehicle: something swings, winds up or drives at him, and he leaves when the blow
/// lands. Whoever launches him waits while <see cref="isDuring"/>.
/// </summary>
public sealed partial class AnimationBeginningGame : Component, ITriggerEntered
{
    /// <summary>The slow motion after the blow: time scale, and real seconds.</summary>
    const float SlowMotionScale = 0.05f, SlowMotionTime = 1;

    public static event Action? OnAnimationStarting, OnAnimationEnded, OnRigidReleased;

    /// <summary>Launches since the process began, from 0; -1 before the first. Scenes come and go, it stays.</summary>
    public static int SlowMotionCounter { get; private set; } = -1;

    /// <summary>Every so many-th launch has a slow motion, where only some have.</summary>
    public static int SlowMotionInterval => RemoteValue.GetParameter("GAME_SLOWMOTION_INTERVAL", 2);

    /// <summary>The present launch is one of those.</summary>
    public static bool SlowMotionEnabled => SlowMotionInterval is var interval && (interval == 0 ? SlowMotionCounter : SlowMotionCounter % interval) == 0;

    /// <summary>Called at the tap, at the launch, and so many seconds after the blow.</summary>
    public AuthoredEvent OnTapEvent = new(), OnJump = new(), OnJumpWithDelayEvent = new();
    public float onJumpEventDelay = 2;

    /// <summary>Seconds from the tap to the blow.</summary>
    public float actionTime;

    /// <summary>Time all but stands still as the blow lands.</summary>
    public bool useSlowMotionOnHit;

    /// <summary>The blow lands as soon as a bumper comes into this object's trigger.</summary>
    public bool useTrigger;

    /// <summary>Objects that appear with the tap, and others that vanish.</summary>
    public List<SceneObject> enableObjectsOnStartAnimation = [], disableObjectsOnTapList = [];

    bool isStarded, triggered;

    /// <summary>The blow hasn't landed yet.</summary>
    public bool isDuring { get; private set; }

    public bool IsDuring() => isDuring;

    protected override void OnCreated() => ShowRenderers(false);

    protected override void OnFirstFrame()
    {
        if (isRigidVehicle)
            vehicleRigid = Get<Body>();
        AimCamera();
        if (animationSeqOnStart)
            Run(IdleBeforeLaunch());
    }

    protected override void OnStep()
    {
        if (isStarded && Alive(vehicleRigid))
            DriveStriker(vehicleRigid);
        AimCamera();
    }

    /// <summary>Begins the show: the player has tapped.</summary>
    public void StartAnimation()
    {
        SlowMotionCounter++;
        OnTapEvent.Invoke();
        isStarded = true;
        if (checkPlayerAnimationPos)
            CheckPlayerAnimationPos();
        ShowRenderers(true);
        isDuring = true;
        Run(LandBlow());
        if (audioOnTap)
            PlayAudio();
        if (isRigidVehicle)
            SendStriker();
        else
            PlayClips();
        Events.Raise(OnAnimationStarting);
        if (Alive(startCameraTarget))
            Run(HandCameraOver());
        PlayAdditionalClips();
        disableObjectsOnTapList.SetActive(false);
        foreach (var other in stopOnTapAnimationList)
            other.OrNull()?.Stop();
    }

    IEnumerator LandBlow()
    {
        enableObjectsOnStartAnimation.SetActive(true);
        OnJump.Invoke();
        if (relesedRigidsWillIgnoreActionTime)
            BeginRelease();
        yield return Wait.Seconds(actionTime);
        if (!audioOnTap)
            PlayAudio();
        if (isRigidVehicle)
        {
            yield return Wait.EndOfFrame;
            while (isDuring && Alive(vehicleRigid))
                yield return null;
        }
        isDuring = false;
        if (!relesedRigidsWillIgnoreActionTime)
            BeginRelease();
        Events.Raise(OnAnimationEnded);
        Report.Write("Blow", ("launch", SlowMotionCounter));
        if (useSlowMotionOnHit && (!GameRules.Now.LaunchDecidesSlowMotion || SlowMotionEnabled))
        {
            RagdollSkeleton.WasSlowMotion = true;   // his first broken bone brings no second one
            Run(InjuryShow.SlowMotion(SlowMotionScale, SlowMotionTime));
        }
        yield return Wait.Seconds(onJumpEventDelay);
        OnJumpWithDelayEvent.Invoke();
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!useTrigger || triggered || !Player.IsBumper(other))
            return;
        triggered = true;
        isDuring = false;
    }

    internal static void Reset()
    {
        OnAnimationStarting = OnAnimationEnded = OnRigidReleased = null;
        SlowMotionCounter = -1;
    }
}
