using Hurtle.Results;

namespace Hurtle;

/// <summary>Some levels have several arrangements of their goal, played one after another.</summary>
public sealed partial class LevelSelectController
{
    const int NotRead = -999;

    /// <summary>The next level starts in a variant at random.</summary>
    public static bool CanSetRandomVariantAtReload { get; set; }

    int currentVariant = NotRead, unlockedVariant = -1;

    /// <summary>In this game wins lead from place to place. Asked while "Main" still loads, when its page is there, but hasn't begun.</summary>
    static bool CountsPlaces => Find.First<ResultScreenManager>(inactiveToo: true) is { useNextLevelProgressAnim: true };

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

    /// <summary>What follows the variant that is played: the next one, and after the last one another level. All levels can be played before, too.</summary>
    public Opening AfterVariant =>
        !loopLevels && IsAllUnlocked(true) ? Opening.AnyLevel : CurrentVariantIndex + 1 < VariantCount ? Opening.NextPlace : Opening.NextLevel;

    /// <summary>Moves on at once to what follows a won run.</summary>
    public bool UnlockNextLevelVariant()
    {
        Open(AfterVariant);
        return false;
    }

    /// <summary>The level itself, which knows how many it has, may not be loaded yet.</summary>
    void OpenNextPlace()
    {
        int next = Prefs.GetInt(KeyOf("currentVariantID_", CurrentSelectedLevelPrefsID)) + 1;
        Prefs.SetInt(KeyOf("currentVariantID_", CurrentSelectedLevelPrefsID), next);
        Prefs.SetInt(KeyOf("unlockedVariantID_", CurrentSelectedLevelPrefsID), next);
        ForgetVariants();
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
}
