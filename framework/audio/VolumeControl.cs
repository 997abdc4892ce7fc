namespace Talvori.Audio;

/// <summary>Sounds that are turned up and down and muted together: all of them, those of a type, or those of a tag. Remembered over restarts.</summary>
/// <param name="changed">Lets the sounds take the new value.</param>
sealed class VolumeControl
{
    readonly SmartProperty<float> volume;
    readonly SmartProperty<bool> mute;
    readonly Action changed;
    readonly Fade fade;

    public VolumeControl(SmartProperty<float> volume, SmartProperty<bool> mute, Action changed)
    {
        (this.volume, this.mute, this.changed) = (volume, mute, changed);
        fade = new Fade(changed);
        mute.ValueChanged += _ => changed();
    }

    public event Action<bool>? Muted { add => mute.ValueChanged += value; remove => mute.ValueChanged -= value; }

    public bool IsMuted => mute.Value;

    public float Volume
    {
        get => volume.Value;
        set
        {
            volume.Value = Math.Clamp(value, 0, 1);
            changed();
        }
    }

    /// <summary>A factor on the volume: below 1 only while a mute begins or ends.</summary>
    public float FadeVolume => fade.Volume;

    public void SetMute(bool muted, float fadeTime)
    {
        if (!(fadeTime > 0))
            End();
        else if (muted)
            fade.GlideTo(0, fadeTime, End);
        else
        {
            if (mute.Value)
                fade.JumpTo(0);
            mute.Value = false;
            fade.GlideTo(1, fadeTime);
        }

        void End()
        {
            mute.Value = muted;
            fade.JumpTo(1);
        }
    }
}
