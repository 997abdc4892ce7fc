using Hurtle.Audio;
using Hurtle.Cameras;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>What levels, the driver, the camera and the screens ask of the vehicle, or ask it to do.</summary>
public sealed partial class RearWheelDrive
{
    readonly List<Collider> allColliders = [];
    List<Renderer> renderers = [];
    float[] burningAnimsSpeed = [];
    float inputConstantDisableIgnoreTime;
    bool showsFlight;

    public Transform Trans => trans;
    public Body? Rigid => rigid;
    public WheelCollider[] Wheels => wheelSet.wheels;
    public ConstantForce? ConstForce => constForce;
    public bool IsBreakingEnabled => braking;
    public bool IsAfterJump => afterJump;
    public bool AfterFirstHit => afterFirstHit;
    public bool IsOnWaterHit => isOnWaterHit;
    public bool IsUsingInputConstantForce => useInputConstantForce;
    public bool CanUseSoftReset => afterJump && !hasReseted;

    /// <summary>A boost is on.</summary>
    public bool addFlyingBoost => boost is { IsOn: true };

    /// <summary>How much boost is left, 0 to 1; full before there is any.</summary>
    public float boostTimeNormalized => boost?.TimeNormalized ?? 1;

    /// <summary>Whole metres from the lip; and exactly.</summary>
    public int currentDistance => gauge?.currentDistance ?? 0;
    public float currentDistanceFloat => gauge?.currentDistanceFloat ?? 0;

    /// <summary>The loop that sounds in the air.</summary>
    public SfxManager.ClipType flyLoopClip => sounds?.flyLoopClip ?? SfxManager.ClipType.flyLoop;

    /// <summary>
    /// The wheels are held: on the longest ramps where the vehicle can't reach its goal any more, else by whoever drives it from outside.
    /// </summary>
    public bool isBraking { get => megaRamp is { isBraking: true }; set => megaRamp?.isBraking = value; }

    // Drags

    /// <summary>Pixels of the present drag since it last changed its direction, and since the last frame.</summary>
    public float currentMouseDelta => drag?.currentMouseDelta ?? 0;
    public float currentMouseFixedDelta => drag?.currentMouseFixedDelta ?? 0;

    /// <summary>Degrees of roll that the drags ask for; and where that lies between its two ends, 0 to 1.</summary>
    public float targetInputRotation => drag?.inputRotationZ ?? 0;
    public float targetInputRotationNorm =>
        inputRotationMinMax == 0 ? 0 : Math.Clamp((inputRotationMinMax + targetInputRotation) / (2 * inputRotationMinMax), 0, 1);

    public bool CanUseRotateForCam => useTurnOnlyForCamera;

    /// <summary>What the drags roll: all that hangs on the body, or the vehicle itself if they don't.</summary>
    public Transform inputRotationTrans => drag?.inputRotationTrans ?? Transform;

    /// <summary>A drag rolls the vehicle.</summary>
    public bool CanUseRotateOnInput => useRotationOnlyWhenTurn ? CanUseTurnOnInput : useInputRotation || useInputRotationFromFirstGame;

    /// <summary>A drag also steers it.</summary>
    public bool CanUseTurnOnInput => useInputRotationFromFirstGame || canUseTurnOnInputForGameLoop && useInputRotation;

    /// <summary>Lets the vehicle steer by itself while the screen is held, or no more.</summary>
    public void SetInputConstantForceState(bool state)
    {
        useInputConstantForce = state;
        if (state)
            inputConstantDisableIgnoreTime = Clock.Now + 1;
    }

    /// <inheritdoc cref="SetInputConstantForceState(bool)"/>
    public void SetInputConstantForceState(bool state, float newConstantForceZ)
    {
        inputConstantForceZ = newConstantForceZ;
        SetInputConstantForceState(state);
    }

    /// <summary>A hit ends that, unless it has only just begun.</summary>
    public void TryDisableInputConstantForce()
    {
        if (useInputConstantForce && Clock.Now >= inputConstantDisableIgnoreTime)
            useInputConstantForce = false;
    }

    // Its body

    /// <summary>Any wheel stands on something.</summary>
    public bool IsGrounded() => wheelSet.IsGrounded();

    /// <summary>The box that holds all that can be seen of it, and the world's origin.</summary>
    public Bounds GetRendererBounds
    {
        get
        {
            var bounds = new Bounds(Vector3.Zero, Vector3.Zero);
            foreach (var renderer in renderers)
                if (Alive(renderer))
                    bounds = bounds.With(renderer.Bounds.Min).With(renderer.Bounds.Max);
            return bounds;
        }
    }

    internal List<Renderer> Renderers => renderers;
    internal List<Collider> AllColliders => allColliders;

    void FindColliders()
    {
        renderers = Object.AllInChildren<Renderer>(inactiveToo: true);
        Object.AllInChildren(allColliders);
        if (ragdollController.OrNull()?.ragdollObject is { ActiveInTree: false } limbs)   // he has put them away until he needs them
            allColliders.AddRange(limbs.AllInChildren<Collider>(inactiveToo: true));
    }

    /// <summary>Lets all its colliders, the driver's too, pass through others, or meet them again.</summary>
    public void SetCollisions(bool ignoreCollision, IReadOnlyList<Collider>? colliders)
    {
        if (colliders is null)
            return;
        foreach (var other in colliders)
            foreach (var own in allColliders)
                if (Alive(other) && Alive(own))
                    PhysicsWorld.IgnoreCollision(own, other, ignoreCollision);
    }

    /// <inheritdoc cref="SetCollisions"/>
    public static void SetCollisionsIgnore(bool ignoreCollision, IReadOnlyList<Collider>? colliders) =>
        instance.Value.OrNull()?.SetCollisions(ignoreCollision, colliders);

    // What plays on the pad, and in flight

    public void SetBurningAnimation(bool state)
    {
        if (burningAnims.Length == 0)
            return;
        if (burningAnimsSpeed.Length == 0)
            burningAnimsSpeed = Array.ConvertAll(burningAnims, static a => a.speed);
        for (int i = 0; i < burningAnims.Length; i++)
        {
            burningAnims[i].speed = burningAnimsSpeed[i] * (state ? 1 : 1.75f);
            if (state)
            {
                burningAnims[i].EnableLoop();
                burningAnims[i].Enable();
            }
            else
            {
                burningAnims[i].DisableLoop();
                burningAnims[i].EnableRewers();
            }
        }
        foreach (var effect in burningPartciles)
            if (state)
                effect.EnableParticles();
            else
                effect.DisableParticles(true, 1);
    }

    /// <summary>Starts what it does in the air, or ends it.</summary>
    public void SetFlyingAnimation(bool state)
    {
        if (!state)
            flyParticles.OrNull()?.SetActive(false);
        if (Alive(flyingAnimation) && state != showsFlight)
        {
            showsFlight = state;   // each hit ends it anew, but only the first may hurry it home
            if (state)
                flyingAnimation.Enable();
            else
            {
                flyingAnimation.DisableLoop();
                flyingAnimation.speed *= 2;
                flyingAnimation.EnableRewers();
            }
            CameraMove.Instance?.SetAdditionalCameraAnims(state, !state);
        }
        foreach (var system in flyingParticles)
            if (state)
                system.Play();
            else
                system.Stop();
    }

    // The end of its run

    /// <summary>Lets the vehicle brake.</summary>
    public void EnableBraking() => hits.EnableBraking();

    /// <summary>Ends the run at a finish.</summary>
    /// <param name="withFlag">Puts a flag there.</param>
    public void DoEndGame(bool withFlag) => end.DoEndGame(withFlag);

    /// <param name="delay">Real seconds until then.</param>
    public void DoEndGame(float delay) => end.DoEndGame(delay);

    /// <summary>Ends the run with a win; false if it was lost before.</summary>
    public bool SceneWin() => end.SceneWin();

    /// <summary>Ends the run early; before the jump the level starts again.</summary>
    /// <param name="destroyCar">It blows up.</param>
    public void SoftResetGameplay(bool destroyCar) => end.SoftResetGameplay(destroyCar);

    /// <summary>Ends the run: for the skip key.</summary>
    public void TrySoftResetGameplay() => end.TrySoftResetGameplay();

    /// <summary>Puts it at the finish.</summary>
    public void TeleportAtTheEnd() => end.TeleportAtTheEnd();

    /// <summary>The shredder at the finish swallows it.</summary>
    public void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot) => end.PrepareForShredd(shredderPos, shredderRot);
}
