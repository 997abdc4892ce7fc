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
        /// <summary>From the form, which drives along x; of a result, from the driver's face.</summary>
        public Vector3 at;

        /// <summary>How the camera is turned, in degrees.</summary>
        public Vector3 turn;
        public float fieldOfView = 52;

        /// <summary>Degrees by which it looks further down once the panel lies below his face, and not beside it, and how many times as far away it is then.</summary>
        public float below, far = 1;

        /// <summary>Seconds that the camera takes to get there, and seconds before it sets off.</summary>
        public float seconds = 0.8f, delay;
    }

    const float Degrees = 180 / MathF.PI;

    /// <summary>How far a swing round the form shortens the arm.</summary>
    const float Bend = 0.35f;

    public Shot menu = new(), race = new(), lost = new();

    /// <summary>Of who has lost, until the panel comes beside him, or also with it if that is below him.</summary>
    public Shot? nearLost;

    /// <summary>Of who has won, in turn; and in such a window, where the result is beside him.</summary>
    public Shot[] won = [], wideWon = [];

    /// <summary>In the race, where the window has room beside the canvas: from nearer, as both lanes are in the picture anyhow.</summary>
    public Shot wideRace = new();

    /// <summary>On the winner's way through the arches, from his soles: his form may be as tall as it likes. Every few arches it is seen from the next one.</summary>
    public Vector3[] finishes = [];

    /// <summary>Arches from one of them to the next.</summary>
    const int Arches = 2;

    /// <summary>Metres over the ground at which it still fits below the arches.</summary>
    const float Highest = 6;

    Camera eye = null!;
    Shot from = new(), to = new();
    Quaternion fromTurn;
    float passed;
    int finish;
    bool isOnRoof;

    protected override void OnCreated()
    {
        eye = Get<Camera>()!;
        Cut(menu);
        if (BoardManager.Instance is { } boards)
            boards.OnBoardShow.Add(OnBoardShow);
        CarTypeController.LevelEndedEvent += OnLevelEnded;
    }

    protected override void OnFirstFrame()
    {
        MatchRaceResultScreen.Instance?.OnPanelShowEvent.Add(ShowResult);
        SecondPlace.Instance?.ComesEvent.Add(ShowLoser);
        if (ChunkFinish.Instance is not { } way)
            return;
        way.FlagPassedEvent += PassArch;
        way.ArrivedEvent.Add(MakeRoom);
    }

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
        finish = level;
        if (itsVictory && finishes.Length > 0)
            CutToRoof(player);
    }

    void PassArch(int arch)
    {
        if (arch % Arches != 0 || finishes.Length == 0 || CarTypeController.Instance is not { IsFinishAnim: true, CurrentCar: { } car })
            return;
        finish++;
        CutToRoof(car);
    }

    void CutToRoof(CarType car)
    {
        Cut(OnRoof(car, leaps: 0));
        isOnRoof = true;
    }

    /// <summary>At his place he leaps.</summary>
    void MakeRoom()
    {
        const float Leaps = 1.2f, Soon = 0.25f;   // metres, seconds
        if (finishes.Length > 0 && CarTypeController.Instance?.CurrentCar is { } car)
            GoTo(OnRoof(car, Leaps, Soon));
    }

    /// <summary>The panel comes, and his face has to be where that isn't.</summary>
    void ShowResult()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } car } race)
            return;
        var shots = Tumble.UI.Canvas.HasRoomBeside ? wideWon : won;
        if (!race.ItsVictory)
            GoTo(FromFace(Tumble.UI.Canvas.HasRoomBeside ? lost : nearLost ?? lost, car.lostFace, car.lostSize, hasPanel: true));
        else if (shots.Length > 0)
            GoTo(FromFace(shots[finish % shots.Length], FaceOnRoof(car), 1, hasPanel: true));
    }

    void ShowLoser()
    {
        if (CarTypeController.Instance?.CurrentCar is { } car)
            Cut(FromFace(nearLost ?? lost, car.lostFace, car.lostSize, hasPanel: false));
    }

    static Vector3 FaceOnRoof(CarType car)
    {
        const float Chin = 0.75f;   // of his height
        return Alive(car.perch) ? car.perch.LocalPosition + Chin * CarType.DriverHeight * Vector3.UnitY : car.top * Vector3.UnitY;
    }

    static Shot FromFace(Shot shot, Vector3 face, float size, bool hasPanel)
    {
        bool isAbove = hasPanel && !Tumble.UI.Canvas.HasRoomBeside;
        return new()
        {
            at = face + size * (isAbove ? shot.far : 1) * shot.at, turn = shot.turn + (isAbove ? shot.below : 0) * Vector3.UnitX,
            fieldOfView = shot.fieldOfView, seconds = shot.seconds, delay = shot.delay,
        };
    }

    /// <summary>At who stands on his form's roof, and on as much above him as he leaps.</summary>
    Shot OnRoof(CarType car, float leaps, float seconds = 0)
    {
        const float FieldOfView = 50, Low = 0.42f;   // of his height, for his form to be in the picture too
        var soles = (Alive(car.perch) ? car.perch.LocalPosition : car.top * Vector3.UnitY) + car.LocalPosition.Y * Vector3.UnitY;
        float high = CarType.DriverHeight + leaps;
        var at = soles + finishes[finish % finishes.Length] * MathF.Sqrt(high / CarType.DriverHeight);
        at.Y = MathF.Min(at.Y, Highest);
        var way = soles + Low * high * Vector3.UnitY - at;
        return new()
        {
            at = at, fieldOfView = FieldOfView, seconds = seconds,
            turn = Degrees * new Vector3(-MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()), MathF.Atan2(way.X, way.Z), 0),
        };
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
        isOnRoof = false;
    }

    protected override void OnFrame()
    {
        const float Level = 0.01f;   // metres
        if (isOnRoof && CarTypeController.Instance?.CurrentCar is { } car && MathF.Abs(car.LocalPosition.Y) > Level)
        {
            CutToRoof(car);   // what flew or floated comes onto the road now, and he with it
            return;
        }
        passed += Clock.Delta;
        Place();
        if (passed >= to.delay + to.seconds)
            Enabled = false;
    }

    void Place()
    {
        float part = passed >= to.delay + to.seconds ? 1 : Ease.Smooth(0, 1, (passed - to.delay) / to.seconds);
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
