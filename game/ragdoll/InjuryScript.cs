using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>On a limb of the driver: its bone may break when the limb hits something.</summary>
public sealed class InjuryScript : Component, IContactEntered
{
    /// <summary>Seconds of game time from the hit to the break: the picture is to show the hit first.</summary>
    const float BreakDelay = 0.2f;

    /// <summary>m/s of somebody who walks. What touches more slowly is no hit: else he breaks a bone as he slumps at a standstill.</summary>
    const float Walk = 1.5f;

    /// <summary>A limb of a driver hits something during a run.</summary>
    public static event Action? OnBoneHit;

    /// <summary>The bone that this limb has.</summary>
    public BoneTypes boneType;

    /// <summary>The bone's picture in the X-ray.</summary>
    public MeshRenderer? boneMesh;

    /// <summary>What swells up in place of a bone that isn't seen, and flashes: his face keeps its colour.</summary>
    public MeshRenderer? bump;

    /// <summary>How likely a hit breaks it, 0 to 1.</summary>
    public float probability = 1;

    /// <summary>What decides about the break; if nothing is named, it is looked for upwards.</summary>
    public RagdollSkeleton? ragdollSkeleton;

    [NotStored] public bool isBlinking, isBroken;

    /// <summary>Shows the bone within the see-through body, or the limb itself among the bones.</summary>
    public void ShowBone(bool shown)
    {
        if (boneMesh.OrNull() is { } bone)
            bone.Object.SetActive(shown);
        else if (Get<MeshRenderer>() is { } limb)
        {
            limb.surface = shown ? Surface.Bone : Surface.Thing;
            bump.OrNull()?.surface = limb.surface;
        }
    }

    /// <summary>The see-through limb round a broken bone is red for as long as one sees it: between two flashes the bone is white.</summary>
    public void Mark(Colour colour)
    {
        if (boneMesh.OrNull() is not null && Get<MeshRenderer>() is { } limb)
            limb.tint = colour;
    }

    /// <summary>Colours what flashes when it breaks; clear leaves it as it was made.</summary>
    public void Tint(Colour colour)
    {
        if (boneMesh.OrNull() is { } bone)
            bone.tint = colour;
        else if (bump.OrNull() is { } swelling)
        {
            swelling.Object.SetActive(true);
            swelling.tint = colour;
        }
    }

    void IContactEntered.OnContactEntered(Contact contact)
    {
        if (Counts(contact))
            Take();
    }

    /// <summary>A hit that can break bones: not by his own vehicle, nor by what is marked so.</summary>
    internal static bool Counts(in Contact contact) =>
        GameManager.inGameplay && contact.Other.Layer != RearWheelDrive.CarLayerValue && contact.Other.Tag != RearWheelDrive.ignoreHitCarTag
        && contact.RelativeVelocity.LengthSquared() > Walk * Walk;

    /// <summary>Takes a hit: the bone may break in a moment, unless he has had enough by then.</summary>
    /// <param name="force">The share of its probability that counts.</param>
    public void Take(float force = 1)
    {
        Events.Raise(OnBoneHit);
        if (!isBlinking && !(isBroken && GameRules.Now.BreaksBonesOnce) && Dice.Chance(probability * force))
            Later(WasInjury, BreakDelay);
    }

    /// <summary>Slows the game down for a break; but not once the run is over, or its result would come in slow motion.</summary>
    public void WasInjury()
    {
        if (GameManager.inGameplay)
            ragdollSkeleton.OrNull()?.WasInjury(this);
    }

    internal static void Reset() => OnBoneHit = null;
}
