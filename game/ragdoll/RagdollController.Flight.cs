using Tumble.Animation;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Heroes who fly by themselves: up while the player holds, down while he doesn't, and sideways with his finger.</summary>
public sealed partial class RagdollController
{
    /// <summary>Forces all through the flight, in newtons. What the upgrades give replaces most of the second.</summary>
    public Vector3 fallingConstantForce, flyingConstantForce;

    /// <summary>The wind carries the hero off if he leans.</summary>
    public bool hardMode;

    /// <summary>Seconds after the start until he turns, and then until the hold counts.</summary>
    public float delayRotationAfterStart = 0.66f, delayInputAfterStart = 1.33f;

    /// <summary>How fast he turns.</summary>
    public float targetRotationLerpSpeed = 2;

    /// <summary>The hero waves his arms as he begins to fly.</summary>
    public bool flyWaveHands;

    /// <summary>Pixels that the finger has moved sideways since it began to hold.</summary>
    public float currentMouseDelta => flight.Drag;

    /// <param name="force">Also if he does so already.</param>
    public void SetFlying(bool state, bool force) => flight.SetFlying(state, force);

    /// <summary>Who rises too fast has no lift until he is slower.</summary>
    public void CheckUpVelocity() => flight.Lift();

    public void SetConstantForce(Vector3 force) => flight.Push(force);

    /// <summary>Flattens a hero in flight, so that the camera behind him sees more of the way.</summary>
    public void SetAnimTransScale(float scale)
    {
        if (!eyes.AreUsed && GameRules.Now.HeroAlone && anim is not null)
            anim.Transform.LocalScale = new Vector3(1, Math.Clamp(scale, 0.75f, 1), 1);
    }
}

/// <summary>How a hero who flies by himself holds his body, and what pushes him.</summary>
sealed class HeroFlight(RagdollController hero)
{
    /// <summary>Newtons sideways with which the hard mode carries off a hero who leans.</summary>
    const float HardModeTurn = -666;

    /// <summary>Seconds of game time for which he waves his arms.</summary>
    const float WaveTime = 3;

    ConstantForce? push;
    Vector3 flyingSize, fallingSize, flyingTurn;
    Quaternion fallingTurn;
    float turnRate, heldFrom;
    bool flies, keepsFirstClip = true;

    /// <inheritdoc cref="RagdollController.currentMouseDelta"/>
    public float Drag { get; private set; }

    public string Clip => hero.flyWaveHands ? "FlyWaveHandsLoop" : "FlyingLoop";

    float FallingAngle => hero.flyWaveHands ? 30 : 60;

    public void SetUp()
    {
        fallingTurn = Angles.ToTurn(FallingAngle, 0, 0);
        flyingTurn = new Vector3(hero.flyWaveHands ? -60 : 0, 0, 0);
        hero.delayInputAfterStart = GameRules.Now.InputDelay ?? hero.delayInputAfterStart;
        if (!GameRules.Now.HeroAlone)
            return;
        if (hero.collider is BoxCollider box)
        {
            flyingSize = box.Size;
            fallingSize = box.Size * new Vector3(0.7f, 1, 1);
        }
        push = hero.Get<ConstantForce>() ?? hero.Object.Add<ConstantForce>();
        push.Enabled = true;
    }

    /// <summary>A little after the start he begins to trail, and to fall while nobody holds.</summary>
    public IEnumerator TakeHandsIn()
    {
        yield return Wait.Seconds(hero.delayRotationAfterStart);
        hero.effects.Begin();
        hero.eyes.Open();
        yield return Wait.Seconds(hero.delayInputAfterStart + 0.1f);
        if (flies || hero.anim is not { } body || body.IsPlayingClip("ArmsIn"))
            yield break;
        keepsFirstClip = false;
        body.SetRealSpeed("ArmsIn", 1);
        body.SetRealSpeed("FallingLoop", 1);
        body.Play("ArmsIn");
        body.Queue("FallingLoop");
    }

    public IEnumerator StopWaving()
    {
        yield return Wait.Seconds(WaveTime);
        hero.flyWaveHands = false;
        fallingTurn = Angles.ToTurn(FallingAngle, 0, 0);
        flyingTurn = Vector3.Zero;
        SetFlying(Controls.PointerHeld, true);
    }

    public void Fly()
    {
        if (hero.delayRotationAfterStart > 0 || hero.delayInputAfterStart > 0)
        {
            WaitForControl();
            return;
        }
        bool isHeld = Controls.PointerHeld;
        SetFlying(isHeld, false);
        hero.effects.ShowHold(isHeld);
        hero.eyes.Follow(isHeld, flies ? -flyingTurn.Z / 3 : 0, Clock.Delta * turnRate);
        if (flies)
            Steer();
        else
            TurnTo(fallingTurn, 1);
    }

    void WaitForControl()
    {
        if (hero.delayRotationAfterStart > 0)
        {
            hero.delayRotationAfterStart -= Clock.Delta;
            turnRate = hero.targetRotationLerpSpeed;
        }
        else
        {
            hero.delayInputAfterStart -= Clock.Delta;
        }
        if (GameRules.Now.RunsUp)
            TurnTo(Angles.ToTurn(flyingTurn), 0.6f);
    }

    void Steer()
    {
        Drag = WorldFinger.Position.X - heldFrom;
        // to the right he leans to the right, as vehicles do
        flyingTurn.Z = -(hero.eyes.AreUsed ? Math.Clamp(0.3f * Drag, -70, 70) : Math.Clamp(Drag, -90, 90));
        TurnTo(Angles.ToTurn(flyingTurn), 1);
        if (GameRules.Now.RunsUp)
            Push(hero.flyingConstantForce);   // which changes with his lean
        else
            Lift();
    }

    void TurnTo(Quaternion goal, float share) =>
        hero.rigid.MoveRotation(Ease.Slerp(hero.Transform.Rotation, goal, Clock.Delta * turnRate * share));

    /// <inheritdoc cref="RagdollController.SetFlying"/>
    public void SetFlying(bool state, bool force)
    {
        if (state == flies && !force)
            return;
        flies = state;
        if (state)
            heldFrom = WorldFinger.Position.X;
        if (hero.anim is { } body)
            SpreadArms(body, state);
        Push(state ? hero.flyingConstantForce : hero.fallingConstantForce);
        if (hero.collider is BoxCollider box)
            box.Size = state ? flyingSize : fallingSize;
    }

    void SpreadArms(ClipPlayer body, bool state)
    {
        if (state && keepsFirstClip)
        {
            keepsFirstClip = false;
            return;
        }
        if (state && hero.flyWaveHands)
        {
            body.SetRealSpeed("FlyWaveHandsLoop", 3);
            body.CrossFade("FlyWaveHandsLoop", 0.3f);
            return;
        }
        var (turn, loop) = state ? ("ArmsOut", "FlyingLoop") : ("ArmsIn", "FallingLoop");
        body.SetRealSpeed(turn, state ? 2 : 1);
        body.SetRealSpeed(loop, 1);
        body.CrossFade(turn, 0.1f);
        body.Queue(loop);
    }

    /// <inheritdoc cref="RagdollController.CheckUpVelocity"/>
    public void Lift()
    {
        if (hero.rigid.Velocity.Y <= hero.power.FastestRise)
            Push(hero.flyingConstantForce);
        else
            Push(GameRules.Now.FliesByHimself ? hero.fallingConstantForce.WithZ(hero.flyingConstantForce.Z) : hero.fallingConstantForce);
    }

    public void Push(Vector3 force)
    {
        if (push is not null)
            push.Force = hero.hardMode ? force + new Vector3(HardModeTurn * MathF.Sin(hero.Transform.Rotation.Z), 0, 0) : force;
    }
}
