using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Glides to its place once the run has begun, follows the player with its eyes, and breathes fire as he passes.</summary>
public sealed class CastleDragon : Component, ITriggerEntered
{
    /// <summary>m/s at which it glides, and the metres within which it has arrived.</summary>
    const float GlideSpeed = 3, Near = 0.1f;

    /// <summary>How closely its eyes follow at most, and by how much they get quicker in a second.</summary>
    const float QuickestLook = 6, LookGain = 0.5f;

    /// <summary>The fire from its jaw, switched off at first, and the seconds from the start of its clip until it comes.</summary>
    public ParticleSystem? jawFireParticle;
    public float fireParticlesDelay;

    public string idleAnimName = "HangUpInTheAir[loop]", fireAnimName = "HangUpInTheAir[fire_breathing_loop]";

    /// <summary>Where it goes during the run, in the world.</summary>
    public Vector3 gameplayTargetPos;

    /// <summary>Seconds of the run until it stirs.</summary>
    public float startLookingDelay;

    /// <summary>The share of the way to the player that its look makes in a second.</summary>
    public float lerpRotationSpeed;

    ClipPlayer? anim;
    Transform? target;
    Vector3 targetPos;
    bool setGameplayPos, allowLooking, animPlayed;

    protected override void OnFirstFrame()
    {
        Enabled = false;
        anim = Get<ClipPlayer>();
        Run(WaitForPlayer());
    }

    IEnumerator WaitForPlayer()
    {
        yield return Wait.RealSeconds(0.1f);
        while (Played.Current is null || !CameraMove.IsInstanceNotNull)
            yield return Wait.RealSeconds(0.1f);
        targetPos = Transform.Position + Transform.Forward;
        setGameplayPos = true;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay)
            return;
        if (!allowLooking)
        {
            startLookingDelay -= Clock.Delta;
            allowLooking = startLookingDelay <= 0;
            return;
        }
        if (setGameplayPos)
        {
            Transform.Position = Vectors.Towards(Transform.Position, gameplayTargetPos, GlideSpeed * Clock.Delta);
            setGameplayPos = Vector3.Distance(Transform.Position, gameplayTargetPos) >= Near;
        }
        if (lerpRotationSpeed < QuickestLook)
            lerpRotationSpeed += LookGain * Clock.Delta;
        // The driver, wherever he is; a vehicle without one is looked at itself.
        target = target.OrNull() ?? (RagdollController.Ins?.ragdollMainRigid.OrNull()?.Transform ?? Played.Current?.Object.Transform);
        if (!Alive(target))
            return;
        targetPos = Ease.Mix(targetPos, target.Position, Clock.Delta * lerpRotationSpeed);
        Transform.LookAt(targetPos);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (animPlayed || !Player.IsHimself(other) && !Player.IsLimb(other))
            return;
        animPlayed = true;
        anim?.Play(fireAnimName);
        anim?.Queue(idleAnimName);
        Run(BreatheFire());
    }

    IEnumerator BreatheFire()
    {
        yield return Wait.Seconds(fireParticlesDelay);
        jawFireParticle.OrNull()?.Object.SetActive(true);
    }
}
