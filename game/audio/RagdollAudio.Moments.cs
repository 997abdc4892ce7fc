/*
 * Turns the moments of a run into spoken lines by handing that moment's list to SayOneOf. Listen
 * takes hits and jumps from the ragdoll controller if there is one, else from the vehicle's static
 * events; with useOnlyOwnOnCollisionEnter it joins neither, and OnContactEntered passes hits on.
 * OnWon must come before OnRunEnded, which reads win to choose the closing line.
 */
using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>What happens in a run, and what he says to it.</summary>
public sealed partial class RagdollAudio : IContactEntered
{
    const float SecondsBetweenSteps = 0.3f;

    /// <summary>
    /// hitInterval is a moment on Clock.SinceLoad, not a length: with the default range a cry at 10
    /// s sets 10.5, and hits up to then bring no new one.
    /// </summary>
    float hitInterval, runningTime;
    bool win;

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
        // Static events outlive this component and would go on calling it.
        RearWheelDrive.AdditionalEvents.OnStartGameEvent -= OnRunStarted;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= OnRunEnded;
        SceneTarget.sceneWinEventStaticEvent -= OnWon;
        SfxManager.SwitchAudioStateEvent -= FollowSwitch;
        // Does nothing if Listen took another branch and never added these two.
        RearWheelDrive.AdditionalEvents.OnCollisionEvent -= Rc_onHitAction;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent -= OnJumped;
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
        // Otherwise Talk would begin its next line after the breath.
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
            SayOneOf(onHitAudio);
        }
        // Looping lines stop at a hit even when the cry is held back.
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
        // At 0.125 s a frame the sum is 0.375 after three running frames, so the fourth plays a
        // step and counts anew.
        if (runningTime > SecondsBetweenSteps)
        {
            SayOneOf(stepsAudio);
            runningTime = 0;
        }
        runningTime += Clock.Delta;
    }
}
