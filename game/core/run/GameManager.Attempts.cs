namespace Hurtle;

/// <summary>How often the player has tried; much of the game waits for one of these numbers.</summary>
public sealed partial class GameManager
{
    int _ac = -1, _aec = -1;

    /// <summary>Runs ever started.</summary>
    public int AttemptsCounter
    {
        get => _ac == -1 ? _ac = Prefs.GetInt("attemptsCounter") : _ac;
        set
        {
            if (value == AttemptsCounter)
                return;
            _ac = value;
            Prefs.SetInt("attemptsCounter", value);
        }
    }

    /// <summary>Runs ever ended. Who has played before this was counted starts with as many as he has started.</summary>
    public int AttemptsEndCounter
    {
        get
        {
            if (_aec != -1)
                return _aec;
            if (!Prefs.Has("attemptsEndCounter"))
                Prefs.SetInt("attemptsEndCounter", AttemptsCounter);
            return _aec = Prefs.GetInt("attemptsEndCounter");
        }
        set
        {
            if (value == AttemptsEndCounter)
                return;
            _aec = value;
            Prefs.SetInt("attemptsEndCounter", value);
        }
    }

    /// <summary>Runs started since the level was last won or changed.</summary>
    public int AttemptsPerLevel
    {
        get => Prefs.GetInt("AttemptsPerLevel");
        set => Prefs.SetInt("AttemptsPerLevel", value);
    }
}
