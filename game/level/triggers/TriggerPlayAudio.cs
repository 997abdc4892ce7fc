/*
 * Plays one randomly picked clip through an audio source it adds to its own object, once a
 * collider that counts as the player enters.
 */
using Hurtle.Audio;
using Hurtle.Ragdolls;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A sound, any of several, as the player passes.</summary>
public sealed class TriggerPlayAudio : Component, ITriggerEntered
{
    public AudioClip[] audioClips = [];
    public bool onlyOnce = true;

    AudioSource source = null!;

    protected override void OnCreated()
    {
        source = Object.Add<AudioSource>();
        if (Get<MeshRenderer>() is { } mesh)
            mesh.Enabled = false;   // its author sees where it is, the player doesn't
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!IsPlayer(other))
            return;
        // Comes before the sound check, so a pass with audio off or no clips uses up the only time
        // too.
        if (onlyOnce && Get<Collider>() is { } own)
            own.Enabled = false;
        if (!SfxManager.AudioEnabled || audioClips.Length == 0)
            return;
        // With onlyOnce off, a later entry replaces the clip on this same source.
        source.Clip = Dice.Pick(audioClips);
        source.Play();
    }

    /// <summary>
    /// Without a light rider, a played thing counts by the last test only while it has no driver.
    /// </summary>
    static bool IsPlayer(Collider other) => GameRules.Now.HasLightRider ? Played.Of(other) is not null
        : Player.RiderOf(other) is not null || other.Object.InParents<RagdollSoundController>() is not null || Played.Of(other) is { HasDriver: false };
}
