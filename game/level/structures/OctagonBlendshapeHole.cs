using Hurtle.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A wall or door through which the player breaks, once. Without any upgrade for this level he only dents it, and it holds him.</summary>
public sealed class OctagonBlendshapeHole : Component, ITriggerEntered
{
    /// <summary>How far a dent opens the hole, at least and at most; 1 is all of it.</summary>
    const float LeastDent = 0.18f, MostDent = 0.26f;

    /// <summary>The mesh with the hole: its first morph opens it, the second bends its edges.</summary>
    public MeshRenderer? mySkinedMesh;

    public AudioEntity? soundHitLowPower, soundHitHighPower;

    Collider? colider, trigger;
    bool lowPower, onlyOnce;

    protected override void OnFirstFrame()
    {
        mySkinedMesh = mySkinedMesh.OrNull() ?? Object.InChildren<MeshRenderer>();
        foreach (var component in Object.Components)
            if (component is Collider { IsTrigger: true } opening)
                trigger = opening;
            else if (component is Collider solid)
                colider = solid;
        colider?.Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (onlyOnce)
            return;
        lowPower |= CarParameterManager.Instance is { engineUpgradeIndexPerLevel: 0, tiresUpgradeIndexPerLevel: 0 };
        if (Player.IsHimself(other) || Player.IsLimb(other))
            SetBlend();
    }

    public void SetBlend()
    {
        onlyOnce = true;
        if (lowPower)
        {
            colider.OrNull()?.Enabled = true;
            mySkinedMesh.OrNull()?.SetWeight(0, Dice.Real(LeastDent, MostDent));
            soundHitLowPower?.Play();
            return;
        }
        trigger.OrNull()?.Enabled = false;
        mySkinedMesh.OrNull()?.SetWeight(0, 1);
        mySkinedMesh.OrNull()?.SetWeight(1, 1);
        soundHitHighPower?.Play();
    }
}
