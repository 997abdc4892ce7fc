using Talvori.Audio;
using Tumble.Physics;

namespace Hurtle.Audio;

/// <summary>What a thing sounds like when a vehicle hits it.</summary>
public sealed class AudioCoreInstance : Component
{
    /// <summary>Keys of sounds; all are played.</summary>
    [SoundKey] public List<string> sfxNames = ["HitDefault"];
}

/// <summary>On a vehicle: lets what it hits be heard, but not all of a heap at once.</summary>
public sealed class VehicleAudioController : Component, IContactEntered
{
    /// <summary>Seconds that each hit uses up, and how much may be used up for another one to be heard.</summary>
    const float Cost = 0.15f, Limit = 0.4f;

    /// <summary>What is on these layers is never heard.</summary>
    public LayerMask ignoreLayerMask;

    float interval;

    protected override void OnFrame() => interval -= Clock.Delta;

    public void OnContactEntered(Contact contact)
    {
        if (ignoreLayerMask.Contains(contact.Other.Layer) || interval >= Limit)
            return;
        interval += Cost;
        if (contact.Other.Get<AudioCoreInstance>() is not { } hit)
            return;
        foreach (string name in hit.sfxNames)
            Core.Audio?.Play(name);
    }
}
