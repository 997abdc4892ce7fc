using Tumble.Audio;
using Tumble.Physics;

namespace Hurtle;

/// <summary>The character's voice through a run. For each moment there is a list, of which he says any line.</summary>
public sealed partial class RagdollAudio : Component, IContactEntered
{
    const float SecondsBetweenSteps = 0.3f;

    static bool isStartingGame = true;

    /// <summary>The one of the present scene.</summary>
    public static RagdollAudio? Ins { get; private set; }

    /// <summary>The pitch of all lines: his voice.</summary>
    public float globalPitch = 1;

    /// <summary>Talk at the level's start, in place of the two lists below.</summary>
    public AudioEntity[] onStartLevelAnoyingTalkingAudio = [];

    /// <summary>He doesn't stop talking, but for a breath.</summary>
    public bool LoopAndIntervalonStartLevelAnoying;

    public AudioEntity[] onStartLevelAudio = [];

    /// <summary>From the second try at a level on; half of the time, if he has something to say at any start.</summary>
    public AudioEntity[] onStartNextAttemptAudio = [];

    /// <summary>He waits until the logo has gone.</summary>
    public bool waitWhileLoading;

    /// <summary>No words at the start while a store looks at the game.</summary>
    public bool disableStartLevelAudioInReview;

    /// <summary>The jump cuts off what he says at the start.</summary>
    public bool stopStartLevelAudio;

    /// <summary>As the run starts.</summary>
    public AudioEntity[] onTapPlayAudio = [];

    /// <summary>At the jump he says one of each.</summary>
    public AudioEntity[] onJumpAudio = [], onJumpAlwaysAudio = [], whenFlyingAudio = [];

    public AudioEntity[] onHitAudio = [];

    /// <summary>Seconds after a cry before a hit makes him cry again.</summary>
    public Vector2 hitDelayRange = new(0.5f, 0.5f);

    /// <summary>Only what touches this very object counts as a hit, and he doesn't mind the jump.</summary>
    public bool useOnlyOwnOnCollisionEnter;

    public AudioEntity[] winAudio = [];

    /// <summary>At the end of a lost run; without any, what he says as he gets up.</summary>
    public AudioEntity[] loseAudio = [];

    /// <summary>At the end of a run; the second some seconds later.</summary>
    public AudioEntity[] gettingUpAudio = [], gettingUpAudio2 = [];
    public Vector2 gettingUp2Delay = new(1, 2);

    public AudioEntity[] onLoseMiniGame = [];

    /// <summary>Heard while he runs.</summary>
    public bool stepsAudioEnabled;
    public AudioEntity[] stepsAudio = [];

    RagdollController? rc;
    AudioSource? startAudio;
    Routine? startLevelAnnoyingCoro;
    float hitInterval, runningTime;
    bool win;

    protected override void OnCreated()
    {
        Ins = this;
        rc = Get<RagdollController>();
        AddSources(onStartLevelAnoyingTalkingAudio, onStartLevelAudio, onStartNextAttemptAudio, onLoseMiniGame, onTapPlayAudio, onJumpAudio,
            onJumpAlwaysAudio, onHitAudio, whenFlyingAudio, gettingUpAudio, gettingUpAudio2, winAudio, loseAudio, stepsAudio);
        Run(Greet());
        Listen();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        if (ReferenceEquals(Ins, this))
            Ins = null;
    }

    void Listen()
    {
        RearWheelDrive.AdditionalEvents.OnStartGameEvent += OnRunStarted;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += OnRunEnded;
        SceneTarget.sceneWinEventStaticEvent += OnWon;
        SfxManager.SwitchAudioStateEvent += FollowSwitch;
        if (useOnlyOwnOnCollisionEnter)
            return;
        if (rc is not null)
        {
            rc.onHitAction += Rc_onHitAction;
            rc.onStartJumpActon += OnJumped;
            return;
        }
        RearWheelDrive.AdditionalEvents.OnCollisionEvent += Rc_onHitAction;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent += OnJumped;
    }

    void StopListening()
    {
        RearWheelDrive.AdditionalEvents.OnStartGameEvent -= OnRunStarted;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= OnRunEnded;
        SceneTarget.sceneWinEventStaticEvent -= OnWon;
        SfxManager.SwitchAudioStateEvent -= FollowSwitch;
        RearWheelDrive.AdditionalEvents.OnCollisionEvent -= Rc_onHitAction;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent -= OnJumped;
    }

    IEnumerator Greet()
    {
        while (waitWhileLoading && StartLogoController.IsShowed)
            yield return null;
        bool isFirstStart = isStartingGame;
        isStartingGame = false;
        if (onStartLevelAnoyingTalkingAudio.Length > 0)
        {
            if (LoopAndIntervalonStartLevelAnoying)
                startLevelAnnoyingCoro = Run(Talk(onStartLevelAnoyingTalkingAudio, 1, 2));
            else
                startAudio = SayOneOf(onStartLevelAnoyingTalkingAudio);
        }
        else if (!isFirstStart && GameManager.Instance is { AttemptsPerLevel: > 0 } && onStartNextAttemptAudio.Length > 0
            && (onStartLevelAudio.Length == 0 || Dice.Chance(0.5f)))
            startAudio = SayOneOf(onStartNextAttemptAudio);
        else if (!disableStartLevelAudioInReview || !PomkPluginsBinding.isInReview)
            startAudio = SayOneOf(onStartLevelAudio);
    }

    /// <summary>He goes on unheard while sounds are off.</summary>
    IEnumerator Talk(AudioEntity[] lines, float shortestBreath, float longestBreath)
    {
        while (true)
        {
            var line = Dice.Pick(lines);
            startAudio = line.source;
            startAudio.Play();
            yield return Wait.Seconds((line.clip?.Length ?? 0) + Dice.Real(shortestBreath, longestBreath));
        }
    }

    void OnRunStarted() => SayOneOf(onTapPlayAudio);

    void OnJumped()
    {
        SayOneOf(onJumpAudio);
        SayOneOf(onJumpAlwaysAudio);
        SayOneOf(whenFlyingAudio);
        if (stepsAudioEnabled)
            SayOneOf(stepsAudio);
        if (!stopStartLevelAudio)
            return;
        startAudio.OrNull()?.Stop();
        Stop(startLevelAnnoyingCoro);
    }

    public void OnContactEntered(Contact contact)
    {
        if (useOnlyOwnOnCollisionEnter)
            Rc_onHitAction();
    }

    /// <summary>He has hit something.</summary>
    public void Rc_onHitAction()
    {
        if (!GameManager.win && Clock.SinceLoad > hitInterval)
        {
            hitInterval = Clock.SinceLoad + Dice.Real(hitDelayRange.X, hitDelayRange.Y);
            SayOneOf(onHitAudio);
        }
        foreach (var line in allLines)
            if (line.loop)
                line.source.Stop();
    }

    void OnWon(SceneObject by)
    {
        win = true;
        SayOneOf(winAudio);
    }

    void OnRunEnded()
    {
        SayOneOf(win || loseAudio.Length == 0 ? gettingUpAudio : loseAudio);
        SayOneOf(gettingUpAudio2, Dice.Real(gettingUp2Delay.X, gettingUp2Delay.Y));
    }

    public void PlayLoseMiniGame() => SayOneOf(onLoseMiniGame);

    protected override void OnFrame()
    {
        if (!stepsAudioEnabled || rc.OrNull() is not { isRunning: true })
        {
            runningTime = 0;
            return;
        }
        if (runningTime > SecondsBetweenSteps)
        {
            SayOneOf(stepsAudio);
            runningTime = 0;
        }
        runningTime += Clock.Delta;
    }

    internal static void Reset()
    {
        Ins = null;
        isStartingGame = true;
    }
}
