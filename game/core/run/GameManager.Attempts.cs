namespace Hurtle;

/// <summary>How often the player has tried; much of the game waits for one of these numbers.</summary>
public sealed partial class GameManager
{
    /// <summary>How many runs were ever started.</summary>
    public int AttemptsCounter
    {
        get => Prefs.GetInt("attemptsCounter");
        set => Prefs.SetInt("attemptsCounter", value);
    }

    /// <summary>Runs ever ended. Who has played before this was counted starts with as many as he has started.</summary>
    public int AttemptsEndCounter
    {
        get
        {
            if (!Prefs.Has("attemptsEndCounter"))
                AttemptsEndCounter = AttemptsCounter;
            return Prefs.GetInt("attemptsEndCounter");
        }
        set => Prefs.SetInt("attemptsEndCounter", value);
    }

    /// <summary>Runs started since the level was last won or changed.</summary>
    public int AttemptsPerLevel
    {
        get => Prefs.GetInt("AttemptsPerLevel");
        set => Prefs.SetInt("AttemptsPerLevel", value);
    }
}
