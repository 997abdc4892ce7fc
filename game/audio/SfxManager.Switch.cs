using Tumble.Audio;

namespace Hurtle.Audio;

/// <summary>The player's switch for all sounds: a preference, which the framework's sounds follow.</summary>
public sealed partial class SfxManager
{
    const string SwitchKey = "sfxEnabled";

    /// <summary>The player has switched the sounds on or off.</summary>
    public static event Action? SwitchAudioStateEvent;

    /// <summary>The stored switch; works without a manager too.</summary>
    public static bool AudioEnabled
    {
        get => Prefs.GetInt(SwitchKey, 1) == 1;
        set
        {
            Prefs.SetInt(SwitchKey, value ? 1 : 0);
            ApplySwitch();
        }
    }

    public bool sfxEnabled
    {
        get => AudioEnabled;
        set => AudioEnabled = value;
    }

    /// <summary>While sounds are off nothing is heard, also not what scenes play on their own.</summary>
    static void ApplySwitch()
    {
        AudioListener.Gain = AudioEnabled ? MathF.Pow(10, GameRules.Now.Loudness / 20) : 0;
        Core.WhenReady(static () => Core.Audio?.SetMute(!AudioEnabled));   // as soon as there are sounds that are played by key
    }

    /// <summary>Called by the settings' toggle. Loops go on unheard while sounds are off.</summary>
    public void SwitchSoundEnabled()
    {
        AudioEnabled = !AudioEnabled;
        UpdateSfxObject();
        for (int i = 0; i < audioSources.Length; i++)
            audioSources[i].Volume = _sfxEnabled ? clipVolumes[i] : 0;
        PlaySound(ClipType.buttonDown);
        Events.Raise(SwitchAudioStateEvent);
    }

    /// <summary>Reads the stored switch, and shows it.</summary>
    public void UpdateSfxObject()
    {
        _sfxEnabled = AudioEnabled;
        shownWhileOn.SetActive(_sfxEnabled);
        shownWhileOff.SetActive(!_sfxEnabled);
    }

    internal static void Reset() => SwitchAudioStateEvent = null;
}
