using Hurtle.Results;
using Tumble.Input;

namespace Hurtle.Ragdolls;

/// <summary>The run-up of heroes who start on their feet: they run while the player holds, up to the edge.</summary>
public sealed partial class RagdollController
{
    /// <summary>Metres a frame at full speed.</summary>
    const float RunStep = 0.3f;

    /// <summary>The hero begins the run on his feet.</summary>
    public bool isRunningStage;

    /// <summary>The hero runs, and has not jumped off yet.</summary>
    internal bool IsOnFeet => isRunningStage && GameRules.Now.RunsUp;

    internal bool isRunning;
    float runningSpeed;

    /// <summary>m/s. His body is moved a step a frame, so what it has covered in a physics step, now one frame and now two, tells nothing.</summary>
    Vector3 RunVelocity => new(0, 0, RunStep * runningSpeed / Clock.FrameLength);

    void RunUp()
    {
        EnableRagdoll(false);   // he leaves his place as others leave their seats, whatever the player does
        rigid.IsKinematic = true;
        isRunning = Controls.AnyHeld;
        if (isRunning)
        {
            if (!anim!.IsPlayingClip("Running"))
                anim.CrossFade("Running", 0.3f);
            anim.SetRealSpeed("Running", runningSpeed);
        }
        else if (!anim!.IsPlayingClip("Idle") && !anim.IsPlayingClip("KiwaDoGracza"))
        {
            string clip = Dice.Chance(0.5f) ? "KiwaDoGracza" : "Idle";
            anim.SetRealSpeed(clip, 1);
            anim.CrossFade(clip, 0.3f);
        }
        runningSpeed = Ease.Towards(runningSpeed, isRunning ? 1.1f : 0, (isRunning ? 3 : 10) * Clock.Delta);
        if (Clock.Delta > 0)   // not while the game stands still
            Transform.Position += new Vector3(0, 0, RunStep * runningSpeed);
    }

    /// <summary>Lets him jump off.</summary>
    public void RunningStartEnd()
    {
        LeaveGround();
        rigid.Velocity = power.LaunchSpeed;
        PlayFlightStart();
        RaiseJump();
        if (GameRules.Now.RunsUp)
            PointsManager.Instance?.StartAddAirTimePoints();
        if (flyWaveHands)
            Run(flight.StopWaving());
    }

    /// <summary>Nothing holds him any more, and the hold counts at once.</summary>
    void LeaveGround()
    {
        rigid.IsKinematic = false;
        isRunningStage = isRunning = false;
        delayInputAfterStart = 0;
        StartDriving();
    }

    void PlayFlightStart()
    {
        if (anim is null)
            return;
        anim.SetSpeed("Start", 1);
        anim.CrossFade("Start", 0.2f);
        anim.QueueCrossFade(flight.Clip, StartFade);
    }
}
