namespace Hurtle.Modes.MatchRace;

/// <summary>
/// Stands on the rival's lane: how far he gets in the same time, as a share of the player's way. A little further with each race that the player
/// wins, less with each that he loses: so nobody wins for ever, and nobody loses for ever.
/// </summary>
public sealed class RivalPace : Component
{
    /// <summary>The share in the first race, the least, and the most.</summary>
    public float first = 1, least = 1, most = 1;

    /// <summary>What a won race adds, and a lost one takes.</summary>
    public float afterWin, afterLoss;

    const string Key = "rivalPace";   // what races have added so far

    float Now => Math.Clamp(first + Prefs.GetFloat(Key), least, most);

    protected override void OnCreated() => CarTypeController.LevelEndedEvent += Note;
    protected override void OnDestroyed() => CarTypeController.LevelEndedEvent -= Note;

    /// <summary>His lane is stretched, and he isn't.</summary>
    protected override void OnFirstFrame()
    {
        float now = Now;
        Transform.LocalScale = Transform.LocalScale with { X = now };
        foreach (var form in Object.AllInChildren<CarType>(inactiveToo: true))
            form.Transform.LocalScale = form.Transform.LocalScale with { X = form.opponentScale.X / now };
    }

    void Note(CarType player, CarType opponent, bool itsVictory, int level) =>
        Prefs.SetFloat(Key, Math.Clamp(Now + (itsVictory ? afterWin : -afterLoss), least, most) - first);
}
