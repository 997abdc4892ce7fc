/*
 * Runs one race from the start signal to its result. ButtonPlay sets IsGame and starts the forms
 * and the opponent's routine; from then on OnFrame compares both places and asks the track whether
 * either side has reached the end. GameEnd clears IsGame, settles the result and raises the event.
 * After a loss both forms stop at once, while after a win IsFinishAnim keeps the frames going
 * until the winner has arrived and RollOut ends the run.
 */
namespace Hurtle.Modes.MatchRace;

/// <summary>The race from its start to its result.</summary>
public sealed partial class CarTypeController
{
    /// <summary>1 for who leads, 2 for the other.</summary>
    public static int PlayerPosition { get; private set; } = 1;
    public static int OpponentPosition { get; private set; } = 2;

    public bool IsGame { get; private set; }

    /// <summary>The player has won the last race.</summary>
    public bool ItsVictory { get; private set; }

    /// <summary>The winner is still on his way to his place behind the finish.</summary>
    public bool IsFinishAnim { get; private set; }

    /// <summary>Begins the run: both set off.</summary>
    public void ButtonPlay()
    {
        IsGame = true;
        foreach (var car in cars)
            car.StartGame();
        foreach (var car in opponentCars)
            car.StartGame();
        CurrentCar!.RefreshChunkParameters(Track.CurrentChunk, null, Track.NextChunk);
        OpponentCurrentCar!.RefreshChunkParameters(Track.OpponentCurrentChunk, null, Track.OpponentNextChunk);
        opponentRoutine = Run(OpponentCorutine(itsNewChunk: false));
        Events.Each(LevelStartedEvent, h => h(CurrentCar, OpponentCurrentCar, AvailableCars));
    }

    public void ButtonRestart() => GameManager.Instance?.ResetGameplay();

    void StopGame() => IsGame = false;

    protected override void OnFrame()
    {
        if (IsGame)
            FollowRace();
        if (!IsFinishAnim || !Alive(ChunkFinish.Instance) || ChunkFinish.Instance.CheckPosition())
            return;
        IsFinishAnim = false;
        RollOut();
    }

    void FollowRace()
    {
        // On equal X the player leads, so the two positions are 1 and 2 in either case.
        bool leads = CurrentCar!.WorldPosition.X >= OpponentCurrentCar!.WorldPosition.X;
        (PlayerPosition, OpponentPosition) = leads ? (1, 2) : (2, 1);
        // The player is checked first: if both run out of track in the same frame, he wins.
        if (!Track.CheckPosition(CurrentCar))
            GameEnd(victory: true);
        else if (!Track.CheckOpponentPosition(OpponentCurrentCar))
            GameEnd(victory: false);
    }

    public void GameEnd(bool victory)
    {
        // IsGame is cleared right below, so a second call in the same run can't change the result
        // or raise the event again.
        if (!IsGame)
            return;
        IsGame = false;
        ItsVictory = GameManager.win = victory;
        opponentRoutine?.Stop();
        ChunkFinish.Instance.OrNull()?.Tear((victory ? CurrentCar : OpponentCurrentCar)!);
        if (victory && Alive(ChunkFinish.Instance))
        {
            IsFinishAnim = true;
            CurrentCar!.FinishAnim();
            ChunkFinish.Instance.EnableChunk(CurrentCar, CurrentPerfects);
            // RollOut calls EndGame on the opponent once more when the winner has arrived, so it
            // has to bear two calls.
            OpponentCurrentCar!.EndGame();
        }
        else
            RollOut();
        Report.Write("RaceEnd", ("win", victory), ("level", CurrentLevel), ("perfects", CurrentPerfects),
            ("ahead", CurrentCar!.WorldPosition.X - OpponentCurrentCar!.WorldPosition.X));
        Events.Each(LevelEndedEvent, h => h(CurrentCar, OpponentCurrentCar, ItsVictory, CurrentLevel));
        GameManager.Instance?.EndGameplay();
    }

    void RollOut()
    {
        CurrentCar!.EndGame();
        OpponentCurrentCar!.EndGame();
        Enabled = false;
    }

    Vector3 IPlayed.Position => CurrentCar?.WorldPosition ?? Transform.Position;
    Vector3 IPlayed.Velocity => new(CurrentCar?.Velocity ?? 0, 0, 0);
    Tumble.Physics.Body? IPlayed.Body => null;
    int? IPlayed.Level => CurrentLevel;
    /// <summary>
    /// Counted along X from the start of the level. Without a form both terms are the start, which
    /// gives 0.
    /// </summary>
    int IPlayed.Distance => Rounding.ToInt((CurrentCar?.WorldPosition ?? Track.StartLevelPos).X - Track.StartLevelPos.X);

    int? IPlayed.Way => Track.MaxLevelDistance;

    bool IPlayed.End(RunEnding how)
    {
        // Read before GameEnd clears it, as the caller is told whether a race was on. Giving up
        // restarts even if none was.
        bool isOn = IsGame;
        if (how == RunEnding.GivenUp)
            ButtonRestart();
        else
            GameEnd(victory: how == RunEnding.Won);
        return isOn;
    }
}
