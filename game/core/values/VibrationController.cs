namespace Hurtle;

/// <summary>The settings' switch for pulses. They are off until one of these has started in the process.</summary>
public sealed class VibrationController : Component
{
    const string key = "vibrationEnabled";

    internal static bool vibrationEnabled;

    /// <summary>Lets the player feel that he switched it on.</summary>
    public bool vibrateOnChangeState = true;

    /// <summary>Shown while the device may tremble.</summary>
    public List<SceneObject> vibrationOnObjs = [];

    /// <summary>Shown while the device may not tremble.</summary>
    public List<SceneObject> vibrationOffObjs = [];

    /// <summary>The player's choice, as it is stored.</summary>
    public static bool VibrationEnabled
    {
        get => Prefs.GetInt(key, 1) == 1;
        set
        {
            Prefs.SetInt(key, value ? 1 : 0);
            Prefs.Save();
        }
    }

    protected override void OnFirstFrame()
    {
        vibrationEnabled = VibrationEnabled;
        UpdateButton();
    }

    public void UpdateButton()
    {
        vibrationOnObjs.SetActive(vibrationEnabled);
        vibrationOffObjs.SetActive(!vibrationEnabled);
    }

    public void ChangeVibrationEnabled()
    {
        Core.Audio?.Play("Button_Click");
        vibrationEnabled = !vibrationEnabled;
        UpdateButton();
        VibrationEnabled = vibrationEnabled;
        if (vibrateOnChangeState)
            Vibration.PlayHeavyVibe();
    }
}
