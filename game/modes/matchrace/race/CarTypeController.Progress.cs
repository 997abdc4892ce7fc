namespace Hurtle.Modes.MatchRace;

/// <summary>How far the player has come, and what that means for tracks and forms.</summary>
public sealed partial class CarTypeController
{
    readonly StoredValue level = new("cpl"), progress = new("cptnu", 0f);

    /// <summary>The number of the level, from 0.</summary>
    public int CurrentLevel { get => level.ValueInt; set => level.ValueInt = value; }

    /// <summary>Towards the next form: at 1 it begins again at 0.</summary>
    public float CurrentProgress_0_1
    {
        get => progress.ValueFloat;
        set
        {
            if (value >= 1)
            {
                value = 0;
                EventManager.LogGameplayEvent(EventManager.EventType.UNLOCKED_NEW_LEVEL);
            }
            progress.ValueFloat = value;
        }
    }

    /// <summary>What a won race adds to it.</summary>
    public float AddLevelProgress_0_1(int ofLevel) => ofLevel switch { <= 0 => 1, <= 2 => 0.5f, <= 6 => 0.25f, _ => 0.1f };

    /// <summary>Different terrains on a track.</summary>
    public int UniqueChunksPerLevel => CurrentLevel <= 1 ? 2 : 3;

    /// <summary>How many terrains follow each other, drawn anew each time.</summary>
    public int ChunksLengthPerLevel => CurrentLevel switch
    {
        0 => 3,
        <= 4 => Dice.Whole(4, 6),
        <= 9 => Dice.Whole(4, 7),
        _ => Dice.Whole(5, 8),
    };

    // All forms can be used from the start.
    public bool IsCarUnlocked(CarTypeEnum form) => true;
    public bool IsAnyCarUnlocked(IReadOnlyCollection<CarTypeEnum> forms) => forms.Count > 0;
    public bool CanUnlockAnyCar => false;
    public int UnlockedLevelsCount => carParams.Count;
    public Tumble.Drawing.Picture? GetNextCarSprite() => null;
}
