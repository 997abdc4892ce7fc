namespace Hurtle.Ragdolls;

/// <summary>In the seat, up to the jump.</summary>
public sealed partial class RagdollController
{
    /// <summary>Seconds in which he takes up a new movement.</summary>
    const float StartFade = 0.5f, RideFade = 0.66f;

    /// <summary>How fast his clips run, in real time.</summary>
    public float speedStartAnim = 1, speedUpAndDownAnim = 1;

    /// <summary>The driver throws up his arms when the way down begins.</summary>
    public bool useUpAndDownAnim = true;

    /// <summary>The driver moves while he waits for the run.</summary>
    public bool USEIdleAnimations = true;

    bool playJumpAnim, playRideLoopAnim;
    int idleAnimCounter, kiwaDoGraczaInterval;

    void SetUpClips()
    {
        playJumpAnim = anim is not null && anim.Has("Jump");
        playRideLoopAnim = anim is not null && anim.Has("RideLoop");
        InitKiwaDoGraczaInterval();
    }

    /// <summary>After how many frames without a movement he finds something to do.</summary>
    public void InitKiwaDoGraczaInterval() => kiwaDoGraczaInterval = Dice.Whole(3, 6);

    /// <summary>Waves at the player now and then.</summary>
    void Idle()
    {
        if (!USEIdleAnimations || anim!.IsPlaying || ++idleAnimCounter < kiwaDoGraczaInterval)
            return;
        idleAnimCounter = 0;
        InitKiwaDoGraczaInterval();
        bool waves = anim.Has("KiwaDoGracza");
        if (waves)
            anim.SetRealSpeed("KiwaDoGracza", 1);
        anim.SetRealSpeed("Idle", 1);
        anim.Play(waves ? "KiwaDoGracza" : "Idle");
        anim.Queue("Idle");
    }

    /// <summary>Takes him along as the run begins.</summary>
    public void StartDriving()
    {
        SetBoostParameters();
        bool isHero = GameRules.Now.HeroFlies;
        if (anim is not null)
        {
            if (anim.Has("Start"))
            {
                if (Clock.Scale > 0.1f)
                    anim.SetRealSpeed("Start", speedStartAnim);
                anim.CrossFade("Start", StartFade);
            }
            if (isHero)
                anim.QueueCrossFade(flight.Clip, StartFade);
            else if (playRideLoopAnim)
                anim.QueueCrossFade("RideLoop", RideFade);
        }
        if (isHero)
            Run(flight.TakeHandsIn());
    }

    /// <summary>The vehicle begins its way down.</summary>
    public void SetParametersAnim()
    {
        if (!useUpAndDownAnim || anim is null)
            return;
        anim.SetRealSpeed("UpAndDown", speedUpAndDownAnim);
        anim.CrossFade("UpAndDown", StartFade);
    }

    /// <summary>The vehicle leaves the ramp.</summary>
    public void HandleJump()
    {
        if (GameRules.Now.RunsUp)
            return;
        if (playJumpAnim)
            anim!.Play("Jump");
        if (GameManager.Instance is { FORCE_HARD_MODE_IN_EDITOR: true })
            hardMode = true;
        if (GameRules.Now.HeroTumbles)
            JumpRagdoll();
        else
            RaiseJump();
    }
}
