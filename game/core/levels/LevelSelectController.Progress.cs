using System.Globalization;

namespace Hurtle;

/// <summary>What a won run opens: the next level, the next place of this one's goal, or, where all are known and the list has an end, any level.</summary>
public enum Opening { Nothing = 0, NextLevel = 1, NextPlace = 2, AnyLevel = 3 }

/// <summary>Which level is selected, and how far the player has come. The keys carry a level's own number, not its place in the list.</summary>
public sealed partial class LevelSelectController
{
    const string SelectedKey = "currentSelectedLevelPrefsID", OlderSelectedKey = "currentSelectedLevelID";

    public List<LevelSettings> LevelParameters => levelParameters;
    public bool LoopLevels => loopLevels;

    public int CurrentSelectedLevelPrefsID
    {
        get
        {
            int first = levelParameters.Count > 0 ? levelParameters[0].prefsID : 0;
            if (Prefs.Has(OlderSelectedKey))
            {
                Prefs.SetInt(SelectedKey, Prefs.GetInt(OlderSelectedKey, first));
                Prefs.Delete(OlderSelectedKey);
            }
            return Prefs.GetInt(SelectedKey, first);
        }
        set => Prefs.SetInt(SelectedKey, value);
    }

    public int CurrentSelectedLevelIndex => Math.Max(LevelIndexByPrefsID(CurrentSelectedLevelPrefsID), 0);

    /// <summary>-1 if there is none.</summary>
    public int LevelIndexByPrefsID(int prefsID) => levelParameters.FindIndex(l => l.prefsID == prefsID);

    /// <summary>The live-ops scene's while that is open.</summary>
    public LevelSettings CurrentSelectedLevel
    {
        get => itsLiveOpsScene || levelParameters.Count == 0 ? liveOpsSceneParameters : levelParameters[CurrentSelectedLevelIndex];
        set
        {
            if (!itsLiveOpsScene)
                CurrentSelectedLevelPrefsID = value.prefsID;
        }
    }

    public LevelSettings CurrentLevelSettings => CurrentSelectedLevel;

    /// <summary>The record whose vehicle is imposed: it moves on with each pass through the list.</summary>
    public LevelSettings LoopLevelSettings => !loopLevels || GameRules.Now.KeepsVehicleInLoops
        ? CurrentSelectedLevel : levelParameters[(CurrentSelectedLevelIndex + TotalLoopCount) % levelParameters.Count];

    /// <summary>Counts on over all passes, from 1.</summary>
    public int TotalLevelID { get => Prefs.GetInt("TotalLevelID", 1); set => Prefs.SetInt("TotalLevelID", value); }

    /// <summary>Whole passes through the list.</summary>
    public int TotalLoopCount { get => Prefs.GetInt("TotalLoopCount"); set => Prefs.SetInt("TotalLoopCount", value); }

    /// <summary>What a decided run has opened. Only the next load of "Main" takes it.</summary>
    public static Opening Owed { get => (Opening)Prefs.GetInt("owesNextLevel"); internal set => Prefs.SetInt("owesNextLevel", (int)value); }

    public bool IsGameLoop => TotalLoopCount > 0;
    public bool ItsLastAvailableLevel => CurrentSelectedLevelIndex >= levelParameters.Count - 1;

    // Every level is open from the start.
    public bool IsLevelUnlocked(int levelIndex) => true;
    public bool IsNextLevelUnlocked() => true;
    public bool IsNextLevelUnlocked(int levelIndex) => true;
    public bool UnlockNextLevel() => false;
    public int VideoIndexToUnlockLevel => -1;
    public bool CanShowVideoContentForUnlockNextLevel => false;

    /// <summary>Selects a level; past the end of the list it stays on the last one, or begins a new pass.</summary>
    public void SetCurrentLevel(int levelIndex)
    {
        int old = CurrentSelectedLevelIndex;
        TotalLevelID = Math.Max(TotalLevelID + levelIndex - old, 1);
        if (levelIndex >= levelParameters.Count)
            levelIndex = loopLevels ? BeginNextPass() : levelParameters.Count - 1;
        lastSelectedLevelIndex = old;
        CurrentSelectedLevel.customLightObject.OrNull()?.SetActive(false);
        CurrentSelectedLevel = levelParameters[levelIndex];
    }

    void Open(Opening what)
    {
        if (what == Opening.AnyLevel || what == Opening.NextLevel && CountsPlaces)
            GameManager.Instance?.AttemptsPerLevel = 0;   // not every kind of finish does it
        switch (what)
        {
            case Opening.NextLevel:
                SetCurrentLevel(CurrentSelectedLevelIndex + 1);
                break;
            case Opening.NextPlace:
                OpenNextPlace();
                break;
            case Opening.AnyLevel:
                CanSetRandomVariantAtReload = true;
                SetCurrentLevel(Dice.Whole(0, levelParameters.Count));
                break;
        }
    }

    int BeginNextPass()
    {
        CarParameterManager.Instance?.ClearAllUpgradesPerLevels();
        if (CountsPlaces)
            ClearVariants();
        TotalLoopCount++;
        EventManager.LogGameplayLoop();
        return 0;
    }

    public int GetReachedStars() => GetReachedStars(CurrentSelectedLevelIndex);

    public int GetReachedStars(int levelIndex) =>
        levelIndex >= 0 && levelIndex < levelParameters.Count ? Prefs.GetInt(KeyOf("ReachedStars_", levelParameters[levelIndex].prefsID)) : 0;

    /// <summary>Keeps how many stars were reached, if there were never more.</summary>
    public void SetReachedStars(int reachedStars)
    {
        if (reachedStars >= GetReachedStars())
            Prefs.SetInt(KeyOf("ReachedStars_", CurrentSelectedLevelPrefsID), reachedStars);
    }

    static string KeyOf(string name, int prefsID) => name + prefsID.ToString(CultureInfo.InvariantCulture);
}
