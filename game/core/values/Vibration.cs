/*
 * Passes pulses of three strengths to the current device through one gate, Play, which the switch
 * in VibrationController and a shared time limit control.
 */
namespace Hurtle;

/// <summary>Short pulses that accompany hits, starts and purchases, never more than one in 0.15 s unless forced.</summary>
public static class Vibration
{
    const float maxVibrationInterval = 0.15f;

    static float allowNextSlightVibeTime;

    public static void PlayLightVibe(bool force = false) => Play(1, force);
    public static void PlayMediumVibe(bool force = false) => Play(2, force);
    public static void PlayHeavyVibe(bool force = false) => Play(3, force);

    static void Play(int strength, bool force)
    {
        // Force lifts the time limit, not the switch. After a pulse at 2.0 s, one at 2.1 s is
        // dropped, not delayed, and one at 2.2 s goes through.
        if (!VibrationController.vibrationEnabled || !force && allowNextSlightVibeTime > Clock.Now)
            return;
        // Forced pulses restart the wait as well.
        allowNextSlightVibeTime = Clock.Now + maxVibrationInterval;
        Device.Current.Pulse(strength);
    }

    internal static void Reset()
    {
        allowNextSlightVibeTime = 0;
        VibrationController.vibrationEnabled = false;
    }
}
