using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>The launch of heroes who have no vehicle: something throws them, limp from the first moment.</summary>
public sealed partial class RagdollController
{
    /// <summary>m/s and radians a second that a launch adds to each limb at random, at most.</summary>
    const float Scatter = 5;

    /// <summary>m/s beyond which no hero flies.</summary>
    const float MaxSpeed = 55;

    /// <summary>The launch spins him more: so many radians a second for each limb, at most.</summary>
    public bool addRagdollMoreTorque;
    public float startRagdollMaxAngular = 100;

    /// <summary>A clip plays at the launch ("OnTapAnimation" if it has no name), and so many seconds pass after it.</summary>
    public bool USEOnTapAnimation;
    public string onTapAnimation = "";
    public float kickDelay;

    /// <summary>These clips play before the first launch.</summary>
    public bool USE_AnimationSeqOnTap;
    public List<AnimationSeq> animationsSeqOnTap = [];

    /// <summary>The hero takes fright before he flies.</summary>
    public bool USEScareAnimation;

    /// <summary>Launches him.</summary>
    public void JumpRagdoll() => Run(Launch());

    IEnumerator Launch()
    {
        if (USEOnTapAnimation)
            yield return PlayTapClip();
        if (GameRules.Now.WeaponHitsHero)
        {
            if (WeaponAnimationController.Chosen is { hitDelay: > 0 } weapon)
                yield return Wait.RealSeconds(weapon.hitDelay);
        }
        else
        {
            var blow = Find.First<AnimationBeginningGame>();
            blow?.StartAnimation();
            if (USE_AnimationSeqOnTap && anim is not null)
                yield return PlaySequence();
            while (blow.OrNull() is { isDuring: true })
                yield return Wait.EndOfFrame;
        }

        LeaveGround();
        rigid.Velocity = power.LaunchSpeed + Vector3.UnitY;
        if (USEScareAnimation && anim is not null)
        {
            anim.SetSpeed("Scare", 1);
            anim.Play("Scare");
            while (anim.IsPlayingClip("Scare"))
                yield return Wait.EndOfFrame;
            rigid.Velocity = power.LaunchSpeed + Vector3.UnitY;
        }
        if (!GameRules.Now.HeroTumbles)
            PlayFlightStart();
        PointsManager.Instance?.StartAddAirTimePoints();
        EnablePhysicRagdoll();
        ScatterLimbs();
        if (collider is BoxCollider)
            collider.Enabled = false;
        RaiseJump();
    }

    IEnumerator PlayTapClip()
    {
        if (onTapAnimation.Length > 0)
        {
            anim?.CrossFade(onTapAnimation, 0.3f);
            yield return Wait.Seconds(kickDelay);
        }
        else
        {
            anim.SetSpeed("OnTapAnimation", 1);
            anim?.Play("OnTapAnimation");
            anim?.Queue("Idle");
        }
        yield return Wait.EndOfFrame;
    }

    // Once only: a second launch finds the list empty.
    IEnumerator PlaySequence()
    {
        while (animationsSeqOnTap.Count > 0)
        {
            var next = animationsSeqOnTap[0];
            yield return Wait.Seconds(next.delayBefore);
            anim.SetRealSpeed(next.animationName, 1);
            anim!.Play(next.animationName);
            while (anim.IsPlayingClip(next.animationName))
                yield return Wait.EndOfFrame;
            yield return Wait.Seconds(next.delayAfter);
            animationsSeqOnTap.RemoveAt(0);
        }
    }

    void ScatterLimbs()
    {
        bool isCalm = GameRules.Now.HeroIsAlwaysLimp;
        foreach (var limb in ragdollMainRigid!.Object.AllInChildren<Body>(inactiveToo: true))
        {
            var push = isCalm ? Vector3.Zero : Scatter * Dice.InSphere();
            limb.AddForce(push.WithX(0), ForceMode.VelocityChange);
            if (isCalm)
                continue;
            limb.AddTorque(Scatter * Dice.InSphere(), ForceMode.VelocityChange);
            if (addRagdollMoreTorque)
                Spin(limb, startRagdollMaxAngular * (limb == ragdollMainRigid ? 2.5f : 1));
        }
    }

    static void Spin(Body limb, float radiansPerSecond)
    {
        limb.MaxAngularSpeed = radiansPerSecond;
        limb.AddTorque(radiansPerSecond * Dice.InSphere(), ForceMode.VelocityChange);
    }

    void LimitSpeed()
    {
        if (rigid.Velocity.LengthSquared() > MaxSpeed * MaxSpeed)
            rigid.Velocity = Vectors.Unit(rigid.Velocity) * MaxSpeed;
    }
}
