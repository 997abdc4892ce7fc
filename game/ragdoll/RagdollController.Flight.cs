using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Heroes who fly by themselves: up while the player holds, down while he doesn't, and sideways with his finger.</summary>
public sealed partial class RagdollController
{
    /// <summary>Newtons sideways with which the hard mode carries off a hero who leans.</summary>
    const float HardModeTurn = -666;

    /// <summary>Newtons all through the flight. What the upgrades give replaces most of the second.</summary>
    public Vector3 fallingConstantForce, flyingConstantForce;

    /// <summary>Factor on the lift of those who glide.</summary>
    public float boostMultiplier = 1;

    /// <summary>The wind carries off who leans.</summary>
    public bool hardMode;

    /// <summary>Seconds after the start until he turns, and then until the hold counts.</summary>
    public float delayRotationAfterStart = 0.66f, delayInputAfterStart = 1.33f;

    /// <summary>How fast he turns.</summary>
    public float targetRotationLerpSpeed = 2;

    /// <summary>The chosen vehicle's factor on his boost.</summary>
    [NotStored] public float performanceFlyBoostMultiplier = 1;

    ConstantForce? constantForce;
    Vector3 colliderSizeFlying, colliderSizeFalling, flyingRotationEuler;
    Quaternion fallingRotation;
    float currentRotationLerpSpeed, mouseDownPosX, maxUpVelocity;
    bool bFlying, bypasFirstFlyingChange = true;
    bool? inputParticlesState;

    /// <summary>Pixels that the finger has moved sideways since it began to hold.</summary>
    public float currentMouseDelta { get; private set; }

    float fallingAngleX => flyWaveHands ? 30 : 60;
    float flyingAngleX => flyWaveHands ? -60 : 0;
    string FlightClip => flyWaveHands ? "FlyWaveHandsLoop" : "FlyingLoop";

    void SetUpHero()
    {
        fallingRotation = Angles.ToTurn(fallingAngleX, 0, 0);
        flyingRotationEuler = new Vector3(flyingAngleX, 0, 0);
        delayInputAfterStart = GameRules.Now.InputDelay ?? delayInputAfterStart;
        if (!GameRules.Now.HeroAlone)
            return;
        if (collider is BoxCollider box)
        {
            colliderSizeFlying = box.Size;
            colliderSizeFalling = box.Size * new Vector3(0.7f, 1, 1);
        }
        constantForce = Get<ConstantForce>() ?? Object.Add<ConstantForce>();
        constantForce.Enabled = true;
    }

    IEnumerator TakeHandsIn()
    {
        yield return Wait.Seconds(delayRotationAfterStart);
        Emit(particlesAfterJump, true);
        if (AreTrailsShown)
            EmitTrails(true);
        EnableCameraFPV();
        yield return Wait.Seconds(delayInputAfterStart + 0.1f);
        if (bFlying || anim is null || anim.IsPlayingClip("ArmsIn"))
            yield break;
        bypasFirstFlyingChange = false;
        SetRealSpeed("ArmsIn", 1);
        SetRealSpeed("FallingLoop", 1);
        anim.Play("ArmsIn");
        anim.Queue("FallingLoop");
    }

    static bool AreTrailsShown => QualityManager.HqEnabledStatic && !DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD);

    void Fly()
    {
        if (delayRotationAfterStart > 0 || delayInputAfterStart > 0)
        {
            WaitForControl();
            return;
        }
        bool isHeld = Controls.PointerHeld;
        SetFlying(isHeld, false);
        SetInputParticles(isHeld);
        MoveCameraFPV(isHeld);
        if (bFlying)
            Steer();
        else
            TurnTo(fallingRotation, 1);
    }

    void WaitForControl()
    {
        if (delayRotationAfterStart > 0)
        {
            delayRotationAfterStart -= Clock.Delta;
            currentRotationLerpSpeed = targetRotationLerpSpeed;
        }
        else
        {
            delayInputAfterStart -= Clock.Delta;
        }
        if (GameRules.Now.RunsUp)
            TurnTo(Angles.ToTurn(flyingRotationEuler), 0.6f);
    }

    void Steer()
    {
        currentMouseDelta = WorldFinger.Position.X - mouseDownPosX;
        // to the right he leans to the right, as vehicles do
        flyingRotationEuler.Z = -(canUseCameraFPV ? Math.Clamp(0.3f * currentMouseDelta, -70, 70) : Math.Clamp(currentMouseDelta, -90, 90));
        TurnTo(Angles.ToTurn(flyingRotationEuler), 1);
        if (GameRules.Now.RunsUp)
            SetConstantForce(flyingConstantForce);   // which changes with his lean
        else
            CheckUpVelocity();
    }

    void TurnTo(Quaternion goal, float share) =>
        rigid.MoveRotation(Ease.Slerp(Transform.Rotation, goal, Clock.Delta * currentRotationLerpSpeed * share));

    /// <param name="force">Also if he does so already.</param>
    public void SetFlying(bool state, bool force)
    {
        if (state == bFlying && !force)
            return;
        bFlying = state;
        if (state)
            mouseDownPosX = WorldFinger.Position.X;
        if (anim is not null)
            SpreadArms(state);
        SetConstantForce(state ? flyingConstantForce : fallingConstantForce);
        if (collider is BoxCollider box)
            box.Size = state ? colliderSizeFlying : colliderSizeFalling;
    }

    void SpreadArms(bool state)
    {
        if (state && bypasFirstFlyingChange)
        {
            bypasFirstFlyingChange = false;
            return;
        }
        if (state && flyWaveHands)
        {
            SetRealSpeed("FlyWaveHandsLoop", 3);
            anim!.CrossFade("FlyWaveHandsLoop", 0.3f);
            return;
        }
        var (turn, loop) = state ? ("ArmsOut", "FlyingLoop") : ("ArmsIn", "FallingLoop");
        SetRealSpeed(turn, state ? 2 : 1);
        SetRealSpeed(loop, 1);
        anim!.CrossFade(turn, 0.1f);
        anim.Queue(loop);
    }

    public void SetInputParticles(bool state)
    {
        if (state == inputParticlesState)
            return;
        inputParticlesState = state;
        Emit(particlesOnInput, state);
    }

    /// <summary>Who rises too fast has no lift until he is slower.</summary>
    public void CheckUpVelocity()
    {
        if (rigid.Velocity.Y <= maxUpVelocity)
            SetConstantForce(flyingConstantForce);
        else
            SetConstantForce(GameRules.Now.FliesByHimself
                ? fallingConstantForce.WithZ(flyingConstantForce.Z) : fallingConstantForce);
    }

    public void SetConstantForce(Vector3 force)
    {
        if (constantForce is not null)
            constantForce.Force = hardMode ? force + new Vector3(HardModeTurn * MathF.Sin(Transform.Rotation.Z), 0, 0) : force;
    }

    /// <summary>Flattens a hero in flight, so that the camera behind him sees more of the way.</summary>
    public void SetAnimTransScale(float scale)
    {
        if (!canUseCameraFPV && GameRules.Now.HeroAlone && anim is not null)
            anim.Transform.LocalScale = new Vector3(1, Math.Clamp(scale, 0.75f, 1), 1);
    }
}
