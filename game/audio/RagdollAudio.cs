using Hurtle.Ragdolls;
using Tumble.Audio;

namespace Hurtle.Audio;

/// <summary>The character's voice through a run. For each moment there is a list, of which he says any line.</summary>
public sealed partial class RagdollAudio : Component
{
    static bool isStartingGame = true;

    /// <summary>The one of the present scene.</summary>
    public static RagdollAudio? Ins { get; private set; }

    /// <summary>The pitch of all lines: his voice.</summary>
    public float globalPitch = 1;

    /// <summary>What he talks about at the level's start, in place of the two lists below.</summary>
    public AudioEntity[] onStartLevelAnoyingTalkingAudio = [];

    /// <summary>He goes on talking, with only a breath between two lines.</summary>
    public bool LoopAndIntervalonStartLevelAnoying;

    public AudioEntity[] onStartLevelAudio = [];

    /// <summary>
    /// What he says at the start from the second try at a level on. If he also has something to say at any start, he says this half of the time.
    /// </summary>
    public AudioEntity[] onStartNextAttemptAudio = [];

    /// <summary>He says nothing until the logo has gone.</summary>
    public bool waitWhileLoading;

    /// <summary>No words at the start while a store looks at the game.</summary>
    public bool disableStartLevelAudioInReview;

    /// <summary>The jump cuts off what he says at the start.</summary>
    public bool stopStartLevelAudio;

    /// <summary>What he says as the run starts.</summary>
    public AudioEntity[] onTapPlayAudio = [];

    /// <summary>What he says at the jump: one line of each list.</summary>
    public AudioEntity[] onJumpAudio = [], onJumpAlwaysAudio = [], whenFlyingAudio = [];

    public AudioEntity[] onHitAudio = [];

    /// <summary>Seconds after a cry before a hit makes him cry again.</summary>
    public Vector2 hitDelayRange = new(0.5f, 0.5f);

    /// <summary>Only what touches this very object counts as a hit, and he says nothing at the jump.</summary>
    public bool useOnlyOwnOnCollisionEnter;

    public AudioEntity[] winAudio = [];

    /// <summary>What he says at the end of a lost run; if nothing stands here, he says what he would as he gets up.</summary>
    public AudioEntity[] loseAudio = [];

    /// <summary>What he says at the end of a run as he gets up, and some seconds later.</summary>
    public AudioEntity[] gettingUpAudio = [], gettingUpAudio2 = [];
    public Vector2 gettingUp2Delay = new(1, 2);

    public AudioEntity[] onLoseMiniGame = [];

    /// <summary>His steps are heard while he runs.</summary>
    public bool stepsAudioEnabled;
    public AudioEntity[] stepsAudio = [];

    RagdollController? rc;
    AudioSource? startAudio;
    Routine? startLevelAnnoyingCoro;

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

    internal static void Reset()
    {
        Ins = null;
        isStartingGame = true;
    }
}
