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

        /// <summary>Degrees by which it looks further down once the panel lies below his face, and not beside it.</summary>
        public float below;

        /// <summary>Seconds that the camera takes to get there, and seconds before it sets off.</summary>
        public float seconds = 0.8f, delay;
    }

    const float Degrees = 180 / MathF.PI;

    /// <summary>How far a swing round the form shortens the arm.</summary>
    const float Bend = 0.35f;

    public Shot menu = new(), race = new(), won = new(), lost = new();

    /// <summary>In the race, where the window has room beside the canvas: from nearer, as both lanes are in the picture anyhow.</summary>
    public Shot wideRace = new();

    /// <summary>On the winner's way through the arches; each level has the next one.</summary>
    public Shot[] finishes = [];

    /// <summary>The share of the way to the winner in such a window: there he can be larger.</summary>
    public float nearerWhenWide = 0.78f;

    /// <summary>Metres to the head of who stands on a form's roof for which the shots behind the line are meant: from higher ones the eye is further away.</summary>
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

    protected override void OnFirstFrame()
    {
        MatchRaceResultScreen.Instance?.OnPanelShowEvent.Add(ShowResult);
        SecondPlace.Instance?.ComesEvent.Add(ShowLoser);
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
        if (itsVictory && finishes.Length > 0)
            GoTo(Tumble.UI.Canvas.HasRoomBeside ? BelowCrown(finishes[level % finishes.Length], player) : Fitted(finishes[level % finishes.Length], SizeOf(player)));
    }

    /// <summary>The panel comes, and his face has to be where that isn't.</summary>
    void ShowResult()
    {
        if (CarTypeController.Instance is not { CurrentCar: { } car } race)
            return;
        if (race.ItsVictory)
            GoTo(FromFace(won, FaceOnRoof(car), Tumble.UI.Canvas.HasRoomBeside ? nearerWhenWide : 1, hasPanel: true));
        else
            GoTo(FromFace(lost, car.lostFace, car.lostSize, hasPanel: true));
    }

    void ShowLoser()
    {
        if (CarTypeController.Instance?.CurrentCar is { } car)
            Cut(FromFace(lost, car.lostFace, car.lostSize, hasPanel: false));
    }

    static Vector3 FaceOnRoof(CarType car)
    {
        const float Chin = 0.75f;   // of his height
        return Alive(car.perch) ? car.perch.LocalPosition + Chin * CarType.DriverHeight * Vector3.UnitY : car.top * Vector3.UnitY;
    }

    static Shot FromFace(Shot shot, Vector3 face, float size, bool hasPanel) => new()
    {
        at = face + size * shot.at, turn = shot.turn + (hasPanel && !Tumble.UI.Canvas.HasRoomBeside ? shot.below : 0) * Vector3.UnitX,
        fieldOfView = shot.fieldOfView, seconds = shot.seconds, delay = shot.delay,
    };

    static float CrownOf(CarType car) => Alive(car.perch) ? car.perch.LocalPosition.Y + CarType.DriverHeight : car.top;
    float SizeOf(CarType car) => MathF.Max(CrownOf(car) / crown, 1);

    /// <summary>From so near that his form needn't fit: all of him does.</summary>
    Shot BelowCrown(Shot shot, CarType car)
    {
        const float High = 0.78f;   // of the upper half of the picture
        var near = Fitted(shot, SizeOf(car) * nearerWhenWide);
        near.turn.X = High * near.fieldOfView / 2 - Degrees * MathF.Atan2(CrownOf(car) - near.at.Y, near.at.X);
        return near;
    }

    /// <summary>From further away or nearer, but neither higher nor further aside, as there are arches: it turns to him as much as that takes.</summary>
    Shot Fitted(Shot shot, float size)
    {
        var at = shot.at with { X = size * shot.at.X };
        float up = (size - 1) * crown / 2 / at.X, aside = MathF.Atan2(shot.at.Z, shot.at.X) - MathF.Atan2(at.Z, at.X);
        return new() { at = at, turn = shot.turn + Degrees * new Vector3(-up, aside, 0), fieldOfView = shot.fieldOfView, seconds = shot.seconds, delay = shot.delay };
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
