using Hurtle.Audio;
using Tumble.Audio;
using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>A storm that never ends: bolts, flashes of the sun, and thunder, which follows the sooner the louder it is. Seconds are of game time.</summary>
public sealed class Lightning : Component
{
    const float Flash = 0.3f, Dark = 0.7f;

    /// <summary>The shortest and the longest pause, and how long a bolt stands in the sky.</summary>
    public float offMin = 10, offMax = 60, onMin = 0.25f, onMax = 2;

    public AudioSource? ThunderAudioA, ThunderAudioB, ThunderAudioC, ThunderAudioD;
    public SceneObject? LightningBolt;

    /// <summary>What flashes, and how bright it is then; 1 is daylight.</summary>
    public Sun? light;
    public float maxBrightness = 2;

    /// <summary>The present thunder: which of the four, from 1 on, and 0 once it is over; how loud; how long after its bolt.</summary>
    [NotStored] public int ThunderRND = 1;
    [NotStored] public float ThunderVol, ThunderWait;

    float defaultBrightness;

    protected override void OnFirstFrame()
    {
        defaultBrightness = light.OrNull()?.intensity ?? 1;
        Run(Storm());
    }

    IEnumerator Storm()
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Real(offMin, offMax));
            yield return Bolt();
        }
    }

    /// <summary>One more bolt, now: as the player comes out of a tunnel, say.</summary>
    public void Strike() => Run(Bolt());

    IEnumerator Bolt()
    {
        LightningBolt.OrNull()?.SetActive(true);
        Run(Thunder());
        Run(Flicker());
        yield return Wait.Seconds(Dice.Real(onMin, onMax));
        LightningBolt.OrNull()?.SetActive(false);
    }

    IEnumerator Flicker()
    {
        do
        {
            Shine(maxBrightness);
            yield return Wait.Seconds(Flash);
            Shine(defaultBrightness);
            yield return Wait.Seconds(Dark);
        }
        while (LightningBolt is { ActiveSelf: true });
    }

    IEnumerator Thunder()
    {
        ThunderRND = Dice.Whole(1, 5);
        ThunderVol = Dice.Real(0.2f, 1);
        ThunderWait = 7 - 9 * ThunderVol;
        yield return Wait.Seconds(ThunderWait);
        var source = ThunderRND switch { 1 => ThunderAudioA, 2 => ThunderAudioB, 3 => ThunderAudioC, _ => ThunderAudioD };
        ThunderRND = 0;
        if (!Alive(source))
            yield break;
        source.Volume = ThunderVol;
        if (SfxManager.AudioEnabled)
            source.Play();
    }

    void Shine(float brightness)
    {
        if (Alive(light))
            light.intensity = brightness;
    }
}
