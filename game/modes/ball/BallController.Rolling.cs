using Hurtle.Audio;
using Tumble.Audio;

namespace Hurtle.Modes.Ball;

/// <summary>How it sounds as it rolls: the faster, the louder and higher.</summary>
public sealed partial class BallController
{
    /// <summary>The sound of the ball while it rolls.</summary>
    public AudioClip? rollClip;

    /// <summary>m/s at which that is as loud as it gets, and real seconds in which it comes and goes.</summary>
    const float FullRoll = 12, Swell = 0.15f;

    const float LowestPitch = 0.8f, HighestPitch = 1.2f;

    AudioSource? rolling;

    void Sound()
    {
        if (rolling is null)
        {
            if (rollClip is null)
                return;
            rolling = Object.Add<AudioSource>();
            (rolling.Clip, rolling.Loop, rolling.Volume) = (rollClip, true, 0);
        }
        bool rolls = isGrounded && GameManager.inGameplay && !GameManager.win && SfxManager.AudioEnabled;
        float speed = Math.Clamp(Rigid.Velocity.Length() / FullRoll, 0, 1);
        rolling.Volume = Ease.Towards(rolling.Volume, rolls ? MathF.Sqrt(speed) : 0, Clock.UnscaledDelta / Swell);
        rolling.Pitch = Ease.Mix(LowestPitch, HighestPitch, speed);
        if (rolling.Volume <= 0)
            rolling.Stop();
        else if (!rolling.IsPlaying)
            rolling.Play();
    }
}
