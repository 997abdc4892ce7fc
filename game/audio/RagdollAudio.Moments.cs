using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>What happens in a run, and what he says to it.</summary>
public sealed partial class RagdollAudio : IContactEntered
{
    const float SecondsBetweenSteps = 0.3f;

    /// <summary>Seconds from a blow to his cry, and from the run's end to what he says to it: first one hears what happened.</summary>
    const float AfterBlow = 0.15f, AfterRun = 0.85f;

    float hitInterval, runningTime;
    bool hasJumped, win;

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

    void OnRunStarted()
    {
        var words = SayOneOf(onTapPlayAudio);
        if (hasJumped)
            words?.Stop();   // the run began in the air: his shout is enough
    }

    void OnJumped()
    {
        hasJumped = true;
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

    /// <summary>Lets him cry out: he has hit something.</summary>
    public void Rc_onHitAction()
    {
        if (!GameManager.win && Clock.SinceLoad > hitInterval)
        {
            hitInterval = Clock.SinceLoad + Dice.Real(hitDelayRange.X, hitDelayRange.Y);
            SayOneOf(onHitAudio, AfterBlow);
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
        SayOneOf(win || loseAudio.Length == 0 ? gettingUpAudio : loseAudio, AfterRun);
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
}
