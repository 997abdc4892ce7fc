/*
 * Answers questions about the level from its LevelSettings record, by two routes. Some members go
 * through Selected, which reads the catalogue alone and falls back to a fixed value; others go
 * through CurrentSelectedLevel, which gives the live-ops record while that scene is open.
 * Distances are measured against fields that ApplyRules sets when a level loads. Boost and coin
 * multipliers can be replaced by remote lists, which the getters of LevelSettings fetch on first
 * use.
 */
using Tumble.Drawing;

namespace Hurtle;

/// <summary>What the vehicle, the camera and the result ask of the level.</summary>
public sealed partial class LevelSelectController
{
    /// <summary>Multipliers from afar end here: with a boost much stronger a run never does.</summary>
    const float MostFromAfar = 100;

    bool readLevelSettingsRemoteValuesState;

    /// <summary>
    /// Null only for an empty catalogue, since an unknown selection already falls back to index 0.
    /// </summary>
    LevelSettings? Selected => CurrentSelectedLevelIndex < levelParameters.Count ? levelParameters[CurrentSelectedLevelIndex] : null;

    // Of the catalogue's level, also while the live-ops scene is open.
    public float GetUpBoostScaleFactor => Selected?.upBoostScaleFactor ?? 1;
    public bool IsCarLightsEnabled => Selected?.enableCarLights ?? false;
    public bool MovingTarget => Selected?.movingTarget ?? false;
    public bool UseCameraFovTargetCurve => Selected?.useFovTargetCurve ?? false;
    public Curve CameraFovTargetCurve => Selected?.fovTargetCurve ?? DefaultFovTargetCurve();
    public bool UseInputAngularVelocity => Selected?.useInputAngularVelocity ?? false;
    public float InputAngularVelocitySpeed => Selected?.inputAngularVelocitySpeed ?? 0;
    public float InputAngularVelocityLimit => Selected?.inputAngularVelocityLimit ?? -1;
    public float InputMaxRot => Selected?.inputMaxRot ?? -1;
    public Picture? GetCurrentLevelSprite => Selected?.sprite;

    // Of the scene that is open.
    public bool FreezeRotationAtJump => CurrentSelectedLevel.freezeRotationAtJump;
    public float FreezeRotationDelay => CurrentSelectedLevel.freezeRotationDelay;
    /// <summary>
    /// The wide factor needs both the level's switch and a wide vehicle; otherwise the common one
    /// holds, also when there is no NewCarCounterManager.
    /// </summary>
    public float RotateAfterFreezeFactor =>
        CurrentSelectedLevel.useWideRotateAfterFreezeFactor && NewCarCounterManager.Instance is { ItsWideVehicle: true }
            ? CurrentSelectedLevel.wideRotateAfterFreezeFactor : CurrentSelectedLevel.rotateAfterFreezeFactor;
    public float UpgradeMultiplierPerLevel(int level) => CurrentSelectedLevel.allUpgradesMultiplier.At(level);
    public int PredefinedEngineLevel => CurrentSelectedLevel.predefinedEngineLevel;
    public int PredefinedBoostLevel => CurrentSelectedLevel.predefinedBoostLevel;
    public float GetResultBarScaleForCurrentLevel => CurrentSelectedLevel.progressBarScale;

    /// <summary>1 at the end of the level.</summary>
    public float GetLevelCompletedFactor(float distance) => distance / currentLevelFinishDistance;

    /// <summary>
    /// With a bar scale of 1 (500 m) and a factor of 0.33, this turns true beyond 165 m.
    /// </summary>
    public bool CanDisableCameraAutorotation(float distance) => GetLevelCompletedFactor(distance) > currentDisableAutorotationCameraFactor;

    public Picture? GetNextLevelSprite
    {
        get
        {
            int next = CurrentSelectedLevelIndex + 1;
            // Of five levels, the last gives 5 % 5 = 0, the first level's picture; without
            // looping, 5 is past the end and the coming-soon picture is used.
            if (loopLevels)
                next %= levelParameters.Count;
            return next < levelParameters.Count ? levelParameters[next].sprite : comingSoonSprite;
        }
    }

    public Picture? ComingSoonSprite => comingSoonSprite;

    /// <summary>
    /// A vehicle imposed by the first level makes this true whichever level is selected.
    /// </summary>
    public bool IsForcedVehicle => levelParameters is [{ forcedHero.Length: > 0 }, ..] || CurrentSelectedLevel.forcedHero.Length > 0;

    /// <summary>Each level's imposed vehicle, in the catalogue's order.</summary>
    public string[] ForcedVehicleNames => field ??= [.. levelParameters.Select(l => l.forcedHero)];

    public string GetForcedVehicleNameByLevel(int index) =>
        index >= 0 && index < levelParameters.Count ? levelParameters[index].forcedHero : "";

    /// <summary>Takes the multipliers that came from afar, once a load. A list with a part that is no number changes nothing.</summary>
    internal void ReadRemoteMultipliers()
    {
        if (readLevelSettingsRemoteValuesState)
            return;
        // Set before the lists are read, so a rejected list isn't tried again at every later read
        // of a multiplier.
        readLevelSettingsRemoteValuesState = true;
        string name = Device.Current.Name.ToLowerInvariant();
        // One listed part found anywhere in the device's name, in any case, switches both keys to
        // their "_TEST" lists.
        bool isTestDevice = RemoteValue.GetSplitParameters(';', "_GAME_LEVEL_SETTINGS_DEVICES_TEST", "")
            .Any(part => name.Contains(part, StringComparison.InvariantCultureIgnoreCase));
        string ending = isTestDevice ? "_TEST" : "";
        Apply("_GAME_LEVEL_SETTINGS_BOOST_MULTIPLIER_PERCENTAGES" + ending, static (level, value) => level.BoostMultiplierPerLevel = value);
        Apply("_GAME_LEVEL_SETTINGS_COINS_MULTIPLIER_PERCENTAGES" + ending, static (level, value) => level.CoinBonusMultiplierPerLevel = value);
    }

    void Apply(string key, Action<LevelSettings, float> set)
    {
        string[] parts = RemoteValue.GetSplitParameters(';', key, "");
        // Parts match levels by place in the catalogue. With three parts and five levels the last
        // two keep their values; surplus parts are ignored.
        float[] values = new float[Math.Min(parts.Length, levelParameters.Count)];
        for (int i = 0; i < values.Length; i++)
            if (!RemoteValue.TryParse(parts[i], out values[i]))
                return;
        // Starts only once all parts have parsed, so no list is half applied. Values are
        // percentages: 150 gives 1.5, -20 gives 0, and 20000 is held at 100.
        for (int i = 0; i < values.Length; i++)
            set(levelParameters[i], Math.Clamp(values[i] / 100, 0, MostFromAfar));
    }
}
