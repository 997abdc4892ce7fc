namespace Hurtle;

/// <summary>Some levels have several arrangements of their goal, played one after another.</summary>
public sealed partial class LevelSelectController
{
    const int NotRead = -999;

    /// <summary>The next load of "Main" starts in a variant at random.</summary>
    public static bool SetRandomVariantAtReload { get; set; }
    public static bool CanSetRandomVariantAtReload { get; set; }

    int currentVariant = NotRead, unlockedVariant = -1;

    static int VariantCount => LevelVariants.Instance?.VariantCount ?? 0;

    /// <summary>-1 in a level without variants.</summary>
    public int CurrentVariantIndex
    {
        get
        {
            if (currentVariant != NotRead)
                return currentVariant;
            if (LevelVariants.Instance is null)
                return -1;
            if (!CanSetRandomVariantAtReload)
                return currentVariant = Prefs.GetInt(KeyOf("currentVariantID_", CurrentSelectedLevelPrefsID));
            CanSetRandomVariantAtReload = false;
            return currentVariant = Dice.Whole(0, VariantCount);
        }
        set
        {
            if (value == CurrentVariantIndex)
                return;
            currentVariant = value;
            Prefs.SetInt(KeyOf("currentVariantID_", CurrentSelectedLevelPrefsID), value);
        }
    }

    /// <summary>The furthest variant that the player has reached.</summary>
    public int UnlockedVariantIndex
    {
        get => unlockedVariant == -1 ? unlockedVariant = Prefs.GetInt(KeyOf("unlockedVariantID_", CurrentSelectedLevelPrefsID)) : unlockedVariant;
        set
        {
            if (value == UnlockedVariantIndex)
                return;
            unlockedVariant = value;
            Prefs.SetInt(KeyOf("unlockedVariantID_", CurrentSelectedLevelPrefsID), value);
        }
    }

    public bool IsAllUnlocked(bool includeVariants) =>
        !includeVariants || LevelVariants.Instance is null || UnlockedVariantIndex + 1 == VariantCount;

    public void SetNextVariantIndex() => CurrentVariantIndex = (CurrentVariantIndex + 1) % Math.Max(VariantCount, 1);

    /// <summary>
    /// Opens what follows a won run: the next variant, and after the last one the next level. All levels can be played before, too.
    /// </summary>
    public bool UnlockNextLevelVariant()
    {
        if (loopLevels || !IsAllUnlocked(true))
        {
            int next = CurrentVariantIndex + 1;
            if (next < VariantCount)
                CurrentVariantIndex = UnlockedVariantIndex = next;
            else
                LeaveLevel(CurrentSelectedLevelIndex + 1);
        }
        else
        {
            SetRandomVariantAtReload = true;
            LeaveLevel(Dice.Whole(0, levelParameters.Count));
        }
        return false;
    }

    void LeaveLevel(int next)
    {
        if (GameManager.Instance is { } game)
            game.AttemptsPerLevel = 0;
        SetCurrentLevel(next);
    }

    /// <summary>A new pass begins with the first variant of each level. What was read in this load stays.</summary>
    void ClearVariants()
    {
        foreach (var level in levelParameters)
        {
            Prefs.SetInt(KeyOf("currentVariantID_", level.prefsID), 0);
            Prefs.SetInt(KeyOf("unlockedVariantID_", level.prefsID), 0);
        }
    }

    /// <summary>They are those of one level.</summary>
    void ForgetVariants() => (currentVariant, unlockedVariant) = (NotRead, -1);

    static void CarryRandomVariantOver()
    {
        if (!SetRandomVariantAtReload)
            return;
        SetRandomVariantAtReload = false;
        CanSetRandomVariantAtReload = true;
    }
}
