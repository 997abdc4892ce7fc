using Hurtle.Audio;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Throws the vehicle back into the air, as often as it comes, and the driver once.</summary>
public sealed class TrampolineTrigger : Component, ITriggerEntered
{
    /// <summary>Seconds of game time: for which the cloth gives way, and then until it bears again.</summary>
    const float Dip = 0.075f, Rest = 1;

    /// <summary>Sounds of which one is heard, at a pitch between the two.</summary>
    public SfxManager.ClipType[] clipsOnTrigger = [];
    public Vector2 clipsPitchRandom = new(0.9f, 1.1f);

    /// <summary>How much of the speed of its fall the vehicle gets back, upward.</summary>
    public float trampolinePower = 1;

    /// <summary>Metres a second that the vehicle gains ahead, and away from the cloth.</summary>
    public float trampolineForwardFactor = 1, constantVelocityToAdd = 8;

    /// <summary>How the driver flies on, in metres a second of the world: more or less by up to this factor.</summary>
    public Vector3 ragdollVelocityAfterBounce;
    public float ragdollVelocityRandomFactor = 1;

    /// <summary>How many times faster the driver turns then.</summary>
    public float ragdollAngularVelocityMultiplierFactor = 2;

    /// <summary>How likely the throw breaks a bone of his, from 0 to 1.</summary>
    public float hurts;

    /// <summary>Only drivers are thrown: vehicles pass through.</summary>
    public bool driversOnly;

    /// <summary>Objects that come, and others that go, half a second after the driver's bounce.</summary>
    public SceneObject? objectToEnableAfterBounce, objectToDisableAfterBounce;

    ClipPlayer? anim;
    Collider? ownCollider;

    protected override void OnFirstFrame()
    {
        anim = Object.InParents<ClipPlayer>();
        ownCollider = Get<Collider>();
    }

    public void OnTriggerEntered(Collider other)
    {
        if (GameManager.wasInGameplay && !GameManager.inGameplay)
            return;   // who lies on it beside the result stays there
        if (Played.Of(other) is { Body: { } body })
        {
            if (!driversOnly)
                Run(ThrowVehicle(body));
        }
        else if ((Player.RiderOf(other) ?? other.Object.InParents<RagdollSoundController>()?.MyRagdollController) is { } driver)
            ThrowDriver(driver);
    }

    IEnumerator ThrowVehicle(Body body)
    {
        var away = constantVelocityToAdd * Transform.Up + trampolineForwardFactor * body.Transform.Forward;
        var thrown = body.Velocity with { Y = -trampolinePower * body.Velocity.Y } + away;
        GiveWay();
        body.AngularVelocity *= 2;
        yield return Wait.Seconds(Dip);
        LevelSounds.PlayOneOf(clipsOnTrigger, clipsPitchRandom);
        if (Alive(body))
            body.Velocity = thrown;
        yield return Wait.Seconds(Rest);
        if (Alive(ownCollider))
            ownCollider.Enabled = true;
    }

    void ThrowDriver(RagdollController driver)
    {
        GiveWay();
        if (ragdollVelocityRandomFactor != 1)
            ragdollVelocityAfterBounce *= Dice.Real(2 - ragdollVelocityRandomFactor, ragdollVelocityRandomFactor);
        if (hurts > 0)
            driver.Jolt(hurts);
        driver.SetWholeRagdollVelocity(ragdollVelocityAfterBounce);
        if (driver.ragdollMainRigid.OrNull() is { } body)
            body.AngularVelocity *= ragdollAngularVelocityMultiplierFactor;
        Later(SwitchObjects, 0.5f);
        LevelSounds.PlayOneOf(clipsOnTrigger, clipsPitchRandom);
    }

    void GiveWay()
    {
        if (Alive(ownCollider))
            ownCollider.Enabled = false;
        anim.OrNull()?.Play();
    }

    void SwitchObjects()
    {
        objectToEnableAfterBounce.OrNull()?.SetActive(true);
        objectToDisableAfterBounce.OrNull()?.SetActive(false);
    }
}
