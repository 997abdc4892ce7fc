using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>
/// Where the eye hangs below its rig: close behind both at the start, high behind them in the race, low through the arches, and at the end
/// before the player's face. From one place to another it swings round the form, and comes closer on the way.
/// </summary>
public sealed class RaceCamera : Component
{
    public sealed class Shot
    {
        /// <summary>From the form, which drives along x.</summary>
        public Vector3 at;

        /// <summary>How the camera is turned, in degrees.</summary>
        public Vector3 turn;
        public float fieldOfView = 52;

        /// <summary>Seconds that the camera takes to get there, and seconds before it sets off.</summary>
        public float seconds = 0.8f, delay;
    }

    /// <summary>How far a swing round the form shortens the arm.</summary>
    const float Bend = 0.35f;

    public Shot menu = new(), race = new(), won = new(), lost = new();

    /// <summary>In the race, where the window has room beside the canvas: from nearer, as both lanes are in the picture anyhow.</summary>
    public Shot wideRace = new();

    /// <summary>On the winner's way through the arches; each level has the next one.</summary>
    public Shot[] finishes = [];

    /// <summary>The last two shots go with the form's height, but not below this.</summary>
    public float lowest = -1.6f;

    /// <summary>Metres to the head of who stands on the form's roof for which they are meant; the eye looks further up at higher ones.</summary>
    public float crown = 4.3f;

    Camera eye = null!;
    Shot from = new(), to = new();
    Quaternion fromTurn;
    float passed;

    protected override void OnCreated()
    {
        eye = Get<Camera>()!;
        Cut(menu);
        if (BoardManager.Instance is { } boards)
            boards.OnBoardShow.Add(OnBoardShow);
        CarTypeController.LevelEndedEvent += OnLevelEnded;
    }

    protected override void OnFirstFrame() => MatchRaceResultScreen.Instance?.OnPanelShowEvent.Add(ShowResult);

    protected override void OnDestroyed()
    {
        BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);
        CarTypeController.LevelEndedEvent -= OnLevelEnded;
    }

    void OnBoardShow(BoardManager.Board board)
    {
        if (board == BoardManager.Board.gamePlay)
            GoTo(Tumble.UI.Canvas.HasRoomBeside ? wideRace : race);
    }

    void OnLevelEnded(CarType player, CarType opponent, bool itsVictory, int level)
    {
        if (itsVictory && finishes.Length > 0)
            GoTo(finishes[level % finishes.Length]);
    }

    /// <summary>The result comes: it looks the player in the face.</summary>
    void ShowResult()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } car } race)
            return;
        var shot = race.ItsVictory ? won : lost;
        float height = MathF.Max(car.LocalPosition.Y, lowest);
        float roof = (car.perch.OrNull()?.Position ?? car.TopPosition).Y - height;
        float lower = (crown - CarType.DriverHeight - roof) / new Vector2(shot.at.X, shot.at.Z).Length() * (180 / MathF.PI);   // all heads end at the same height of the picture
        GoTo(new Shot { at = shot.at + new Vector3(0, height, 0), turn = shot.turn + new Vector3(lower, 0, 0), fieldOfView = shot.fieldOfView, seconds = shot.seconds, delay = shot.delay });
    }

    void Cut(Shot shot)
    {
        GoTo(shot);
        passed = shot.delay + shot.seconds;
        Place();
    }

    void GoTo(Shot shot)
    {
        from = new Shot { at = Transform.LocalPosition, fieldOfView = eye.fieldOfView };
        fromTurn = Transform.LocalRotation;
        to = shot;
        passed = 0;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        passed += Clock.Delta;
        Place();
        if (passed >= to.delay + to.seconds)
            Enabled = false;
    }

    void Place()
    {
        float part = Ease.Smooth(0, 1, (passed - to.delay) / MathF.Max(to.seconds, 0.001f));
        Transform.LocalPosition = Swing(from.at, to.at, part);
        Transform.LocalRotation = Ease.Slerp(fromTurn, Angles.ToTurn(to.turn), part);
        eye.fieldOfView = Ease.Mix(from.fieldOfView, to.fieldOfView, part);
    }

    /// <summary>Round the upright axis of the form, the shorter way.</summary>
    static Vector3 Swing(Vector3 a, Vector3 b, float part)
    {
        float start = MathF.Atan2(a.Z, a.X), way = MathF.IEEERemainder(MathF.Atan2(b.Z, b.X) - start, MathF.Tau);
        float arm = Ease.Mix(new Vector2(a.X, a.Z).Length(), new Vector2(b.X, b.Z).Length(), part);
        arm *= 1 - Bend * MathF.Sin(part * MathF.PI) * MathF.Abs(way) / MathF.PI;
        var (sin, cos) = MathF.SinCos(start + way * part);
        return new Vector3(arm * cos, Ease.Mix(a.Y, b.Y, part), arm * sin);
    }
}
