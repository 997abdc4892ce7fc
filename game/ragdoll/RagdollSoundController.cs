using Hurtle.Audio;
using Hurtle.Vehicles;
using Tumble.Physics;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Ragdolls;

/// <summary>On the pelvis of a figure: lets its hits be heard, and pays for them where they pay. Tells whose figure it is.</summary>
public sealed class RagdollSoundController : Component, IContactEntered
{
    /// <summary>One hit in six is a groan.</summary>
    const float GroanChance = 0.16f;

    /// <summary>Each hit that isn't one with the vehicle.</summary>
    public static event Action<Contact>? OnRagollHitEvent;

    /// <summary>Seconds of game time between two sounds, at least.</summary>
    public float maxHitSoundInterval = 0.15f;

    /// <summary>Each place that he touches pays.</summary>
    public bool addHitPoints;

    Vector2 ughRandomPitch;
    float allowNextHitSoundTime;
    bool firstHit = true;

    /// <summary>The driver whose figure it is; a level finds him by this from any limb that it touches.</summary>
    public RagdollController? MyRagdollController
    {
        get => field.OrNull() ?? (field = Object.InParents<RagdollController>());
        set;
    }

    protected override void OnFirstFrame() => ughRandomPitch = RearWheelDrive.BoostStartSoundPitch;

    void IContactEntered.OnContactEntered(Contact contact) => PlayHitSound(contact);

    public void PlayHitSound(Contact contact)
    {
        if (contact.Other.Layer == RearWheelDrive.CarLayerValue)
            return;
        Events.Raise(OnRagollHitEvent, contact);
        if (!GameManager.inGameplay || Clock.Now < allowNextHitSoundTime)
            return;
        allowNextHitSoundTime = Clock.Now + maxHitSoundInterval;
        HitFeedback.Shock(contact);
        if (SfxManager.Instance is { } sounds)
            Sound(sounds);
        if (GameRules.Now.HeroTumbles && !GameRules.Now.HeroIsAlwaysLimp)
            RagdollAudio.Ins?.Rc_onHitAction();
        if (addHitPoints)
            RagdollController.PayHits(contact);
    }

    void Sound(SfxManager sounds)
    {
        if (firstHit && GameRules.Now.ClangsAtFirstHit)
            sounds.PlaySound(ClipType.hitmetal, 0.7f);
        firstHit = false;
        if (GameRules.Now.HeroIsAlwaysLimp)
            return;
        if (Dice.Whole(0, 100) < 100 * GroanChance)
            sounds.PlaySound(ClipType.ragdollHitUgh, 1, Dice.Real(ughRandomPitch.X, ughRandomPitch.Y));
        else
            sounds.PlaySound(ClipType.ragdollHit1 + Dice.Whole(0, GameRules.Now.HeroIsLaunched ? 7 : 3), 1, Dice.Real(0.95f, 1.05f));
    }

    internal static void Reset() => OnRagollHitEvent = null;
}
