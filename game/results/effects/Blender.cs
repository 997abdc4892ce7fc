using Hurtle.Audio;
using Tumble.Drawing;

namespace Hurtle.Results;

/// <summary>Dresses the multiplier as a mixer: it sprays, shreds and turns as long as the needle runs.</summary>
public sealed class Blender : Component
{
    public List<ParticleSystem> particles = [];

    /// <summary>The mixer's animation, which winds back when the mixer stops.</summary>
    public AnimatedObject? anim;

    /// <summary>The light follows its slot, and the gear its speed.</summary>
    public MultiplierIndicator? indicatorScript;

    public Transform? multiplierBacklight;

    /// <summary>Where the light is for each slot.</summary>
    public List<Vector3> backlightPositions2 = [];

    public Transform? rotateGearTran;

    /// <summary>Degrees in a frame, at the needle's speed 1.</summary>
    public Vector3 rotateSpeed;

    public List<AnimatedObject> shreederAnims = [], animatedDoors = [];

    bool isMixing;

    protected override void OnCreated() => SetSpray(false);

    public void Mix()
    {
        if (isMixing)
            return;
        isMixing = true;
        SetSpray(true);
        foreach (var shredder in shreederAnims)
            shredder.Enable();
        foreach (var door in animatedDoors)
            door.Enable();
    }

    public void StopMixer()
    {
        if (!isMixing)
            return;
        isMixing = false;
        SetSpray(false);
        if (Alive(anim))
        {
            anim.DisableLoop();
            anim.EnableRewers();
        }
        foreach (var shredder in shreederAnims)
            shredder.Disable();
        foreach (var door in animatedDoors)
            door.EnableRewers();
        SfxManager.Instance?.StopTossingCoinsAudio();
    }

    /// <summary>The first or last place for an index beyond them.</summary>
    public Vector3 GetPosition(int index) => backlightPositions2[Math.Clamp(index, 0, backlightPositions2.Count - 1)];

    protected override void OnFrame()
    {
        const float LightStep = 50, GearStopsAt = 0.94f;
        if (!isMixing || !Alive(indicatorScript))
            return;
        if (Alive(multiplierBacklight) && backlightPositions2.Count > 0)
            multiplierBacklight.LocalPosition = Vectors.Towards(multiplierBacklight.LocalPosition, GetPosition(indicatorScript.powerMultiplierIndex), LightStep);
        if (Alive(rotateGearTran) && indicatorScript.PositionNormalized < GearStopsAt)
            rotateGearTran.LocalRotation = Angles.ToTurn(rotateSpeed * indicatorScript.TotalAnimationSpeed) * rotateGearTran.LocalRotation;
    }

    void SetSpray(bool on)
    {
        foreach (var system in particles)
        {
            system.IsEmitting = on;
            if (on)
                system.Play();
        }
    }
}
