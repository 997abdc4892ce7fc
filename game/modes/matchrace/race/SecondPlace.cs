namespace Hurtle.Modes.MatchRace;

/// <summary>
/// A lost race: the rival tears the tape, and then one sees the player come over the line as well. There his form plays a trick on him, and the rival laughs.
/// </summary>
public sealed class SecondPlace : SceneSingleton<SecondPlace>
{
    /// <summary>Seconds for which one sees the rival win.</summary>
    public float after = 0.7f;

    /// <summary>Metres from the line to where the player stops, and from there to the rival.</summary>
    public Vector3 stops = new(10, 0, 0), rival = new(-6, 0, 3);

    /// <summary>Metres from who stands before his form to the rival, who gets off as well to laugh at him.</summary>
    public Vector3 beside = new(-0.4f, 0, 1.35f);

    /// <summary>m/s with which both come.</summary>
    public float speed = 14;

    /// <summary>What can happen to him whatever he drives, in turn with what his form does to him.</summary>
    public List<string> fates = [];

    /// <summary>Called as the picture changes to him.</summary>
    public AuthoredEvent ComesEvent = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        CarTypeController.LevelEndedEvent += Begin;
    }

    protected override void OnDestroyed() => CarTypeController.LevelEndedEvent -= Begin;

    void Begin(CarType player, CarType opponent, bool itsVictory, int level)
    {
        if (!itsVictory)
            Later(Come, after);
    }

    void Come()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } player, OpponentCurrentCar: { } opponent })
            return;
        var place = ChunkTypeController.Instance!.EndLevelPos.WithY(0) with { Z = player.WorldPosition.Z } + stops;
        float from = player.WorldPosition.X;
        player.ComeTo(place, speed);
        opponent.ComeTo(place + rival, speed);
        CameraFollow.Instance?.Jump(player.WorldPosition.X - from);
        string own = player.fate;
        if (Rota.Next([own, .. fates], static fate => "Lost: " + fate) is { } fate && fate != own)   // the rival's acts don't count
        {
            player.LetDown(fate);
            if (Alive(opponent.perch))
                opponent.perch.Position = player.WorldPosition + player.nose * Vector3.UnitX + beside;
        }
        else
            player.Perform("Lost");
        ComesEvent.Invoke();
    }
}
