namespace Hurtle.Modes.MatchRace;

/// <summary>After a race that the player has won the rival comes after him, to sulk behind him. It stands on his lane, and moves that.</summary>
public sealed class RivalVisit : Component
{
    /// <summary>Metres ahead of the player at which he stops; in a wide window further back, where the result doesn't cover him.</summary>
    public float besideWinner = -5, besideWhenWide = -6;

    /// <summary>Seconds that he is behind a player who drives on.</summary>
    public float behind = 0.9f;

    float place, height, speed, climb;

    protected override void OnCreated()
    {
        CarTypeController.LevelEndedEvent += Begin;
        Enabled = false;
    }

    protected override void OnDestroyed() => CarTypeController.LevelEndedEvent -= Begin;

    void Begin(CarType player, CarType opponent, bool itsVictory, int level)
    {
        (place, height) = (opponent.WorldPosition.X, opponent.WorldPosition.Y);
        (speed, climb) = (opponent.Velocity, 0);
        Enabled = itsVictory;
    }

    protected override void OnLateFrame()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } player, OpponentCurrentCar: { } form })
            return;
        float beside = Tumble.UI.Canvas.HasRoomBeside ? besideWhenWide : besideWinner;
        place = Spring.Damp(place, player.WorldPosition.X + beside, ref speed, behind, Clock.Delta);
        height = Spring.Damp(height, 0, ref climb, behind / 2, Clock.Delta);
        Transform.Position += new Vector3(place, height, 0) - form.WorldPosition with { Z = 0 };
    }
}
