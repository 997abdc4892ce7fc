using Tumble.Drawing;

namespace Hurtle;

/// <summary>The player's choice between a fine picture and a fast one. Without a choice the machine decides.</summary>
public sealed class QualityManager : SceneSingleton<QualityManager>
{
    const string Key = "hqEnabled";

    /// <summary>Megabytes of memory above which a machine is strong enough, and above which it can afford the finest shadows.</summary>
    const int EnoughMemory = 3584, PlentyOfMemory = 4608;

    /// <summary>The new state, as a switch and as a level (1 high, 0 low). Also raised once a load of "Main".</summary>
    public static event Action<bool>? QualityChangeEvent;

    /// <inheritdoc cref="QualityChangeEvent"/>
    public static event Action<int>? QualityLevelChangeEvent;

    /// <summary>Clear air in low quality.</summary>
    public bool disableFogIfLQ;

    /// <summary>Shown in high quality only, and shown in low quality only.</summary>
    public List<SceneObject> hqOnSceneObject = [], hqOffSceneObject = [];

    int hqEnabledValue = -1;

    /// <summary>The state that was last set, also while no manager is there.</summary>
    public static bool HqEnabledStatic { get; private set; } = true;

    /// <summary>What suits the machine: 1 high, 0 low.</summary>
    public static int DefaultQualityLevel => Quality.HasGraphicsCard && Device.Current.Memory > EnoughMemory ? 1 : 0;

    public int QualityLevelValue => HqEnabled ? 1 : 0;

    public bool HqEnabled
    {
        get
        {
            if (hqEnabledValue == -1)
                hqEnabledValue = Prefs.GetInt(Key, DefaultQualityLevel);
            return hqEnabledValue == 1;
        }
        set
        {
            HqEnabledStatic = value;
            int level = value ? 1 : 0;
            if (level == hqEnabledValue)
                return;
            hqEnabledValue = level;
            Prefs.SetInt(Key, level);
            Apply(value);
        }
    }

    /// <summary>The choice for the scenes to come, made before there is a manager.</summary>
    public static void Choose(bool high)
    {
        Prefs.SetInt(Key, high ? 1 : 0);
        Quality.Level = high ? 1 : 0;
    }

    protected override void SetUp() => HqEnabled = Prefs.GetInt(Key, DefaultQualityLevel) == 1;

    void Apply(bool high)
    {
        Quality.Level = high ? 1 : 0;
        if (high)
            Quality.ShadowResolution = Device.Current.Memory > PlentyOfMemory ? 3 : 2;
        UpdateHqObject(high);
        Events.Raise(QualityChangeEvent, high);
        Events.Raise(QualityLevelChangeEvent, Quality.Level);
        if (disableFogIfLQ)
            UpdateFog();
    }

    public void UpdateHqObject(bool state)
    {
        hqOnSceneObject.SetActive(state);
        hqOffSceneObject.SetActive(!state);
    }

    /// <summary>In high quality the level decides whether there is fog; in low quality there is none.</summary>
    public void UpdateFog() =>
        Atmosphere.Own.hasFog = HqEnabled && LevelSelectController.Instance is { HasFog: true };

    /// <summary>Changes between high and low quality: for the key in the settings.</summary>
    public void SwitchHqEnabled()
    {
        Core.Audio?.Play("Button_Click");
        HqEnabled = !HqEnabled;
    }

    internal static void Reset()
    {
        HqEnabledStatic = true;
        QualityChangeEvent = null;
        QualityLevelChangeEvent = null;
    }
}
