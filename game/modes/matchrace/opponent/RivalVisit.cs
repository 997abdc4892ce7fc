namespace Hurtle.Modes.MatchRace;

/// <summary>
/// After the race the rival comes to the player: to sulk behind him, or back from the line to laugh at him, in the form that the ground there wanted.
/// It stands on his lane, and moves that.
/// </summary>
public sealed class RivalVisit : Component
{
    /// <summary>Metres ahead of the player at which he stops, after a race that the player has won, and has lost.</summary>
    public float besideWinner = -5, besideLoser = -5;

    /// <summary>Seconds that he is behind a player who drives on, and seconds before he comes back.</summary>
    public float behind = 0.9f, turnsAfter = 0.7f;

    /// <summary>Metres above the track up to which a form that flies comes down for it.</summary>
    public float highest = 0.9f;

    float place, height, speed, climb, since;
    bool itsVictory;

    protected override void OnCreated()
    {
        CarTypeController.LevelEndedEvent += Begin;
        Enabled = false;
    }

    protected override void OnDestroyed() => CarTypeController.LevelEndedEvent -= Begin;

    void Begin(CarType player, CarType opponent, bool itsVictory, int level)
    {
        this.itsVictory = itsVictory;
        (place, height) = (opponent.WorldPosition.X, opponent.WorldPosition.Y);
        (speed, climb, since) = (opponent.Velocity, 0, Clock.Now);
        Enabled = true;
    }

    protected override void OnLateFrame()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } player, OpponentCurrentCar: { } form } race)
            return;
        bool comes = itsVictory || Clock.Now > since + turnsAfter;
        if (comes && !itsVictory && ChunkTypeController.Instance?.CurrentChunk is { } ground && !ground.IsHomeOf(form.MyCarType))
        {
            race.ChangeOpponentCar(ground.RandomBestCarType, force: true);
            form = race.OpponentCurrentCar!;
            form.EndGame();
        }
        float goal = comes ? player.WorldPosition.X + (itsVictory ? besideWinner : besideLoser) : place + speed;
        place = Spring.Damp(place, goal, ref speed, behind, Clock.Delta);
        height = Spring.Damp(height, itsVictory ? 0 : MathF.Min(HeightOf(form), highest), ref climb, behind / 2, Clock.Delta);
        Transform.Position += new Vector3(place, height, 0) - form.WorldPosition with { Z = 0 };
    }

    static float HeightOf(CarType form) => ChunkTypeController.Instance?.CurrentChunk?.GetTargetHeight(form.MyCarType) ?? 0;
}
