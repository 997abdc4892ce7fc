namespace Hurtle.Modes.MatchRace;

/// <summary>
/// The match race: two racers side by side, each in the form that he has chosen. Its children are the player's forms; the opponent gets copies
/// of them. It has the track drawn, switches forms, counts perfect switches, and ends the race. One lives for one race.
/// </summary>
public sealed partial class CarTypeController : SceneSingleton<CarTypeController>, IPlayed
{
    /// <summary>Perfect switches in a row before the first one, and after one that wasn't.</summary>
    const int StartPerfectsCount = 1;

    static readonly Vector3 opponentStart = new(-3, 0, 0);

    /// <summary>A new form starts on the ground, not at the height of the old one.</summary>
    public bool resetHeightAfterChange = true;

    /// <summary>m/s of a form that is at home on its terrain.</summary>
    public float vehicleSpeed = 10;

    /// <summary>The object that holds the opponent's forms, on his lane.</summary>
    public Transform opponentParent = null!;

    public List<CarTypeParams> carParams = [];

    List<CarType> cars = [], opponentCars = [];

    /// <summary>A side has switched: to this form, whether it was perfect, and how many in a row.</summary>
    public static event Action<CarType, bool, int>? CarTypeChangedEvent, OpponentCarTypeChangedEvent;

    /// <summary>
    /// Raised when there is a new track, and when the race on it begins: with the player's form, the opponent's, and one for each terrain.
    /// </summary>
    public static event Action<CarType, CarType, IReadOnlyList<CarType>>? LevelCreatedEvent, LevelStartedEvent;

    /// <summary>The player's form, the opponent's, whether the player has won, and the level.</summary>
    public static event Action<CarType, CarType, bool, int>? LevelEndedEvent;

    public float VehicleSpeed => vehicleSpeed;
    public List<CarTypeParams> CarParams => carParams;
    public IReadOnlyList<CarType> Cars => cars;

    // One for each terrain of the track, in its order.
    public List<CarTypeEnum> AvailableCarTypes { get; private set; } = [];
    public List<CarTypeEnum> OpponentAvailableCarTypes { get; private set; } = [];
    public List<CarType> AvailableCars { get; private set; } = [];
    public List<Tumble.Drawing.Picture?> AvailableCarSprites { get; private set; } = [];

    static ChunkTypeController Track => ChunkTypeController.Instance!;

    protected override void OnCreated()
    {
        base.OnCreated();
        cars = Object.AllInChildren<CarType>();
        foreach (var form in carParams)
            form.isUnlocked = true;
        foreach (var car in cars)
        {
            var twin = car.Object.Clone(opponentParent.Object).Get<CarType>()!;
            opponentCars.Add(twin);
            twin.SetOpponent();
            car.Disable(withObject: true);
            twin.Disable(withObject: true);
        }
        ChunkTypeController.ChunkTypeChangedEvent += TakeTerrain;
        ChunkTypeController.OpponentChunkTypeChangedEvent += TakeOpponentTerrain;
        if (GameManager.Instance is not { } game)
            return;
        game.OnGameplayStart.Add(ButtonPlay);
        game.OnGameplayStop.Add(StopGame);
    }

    protected override void OnFirstFrame()
    {
        Played.Come(this);
        CreateLevel();
    }

    protected override void OnDestroyed()
    {
        ChunkTypeController.ChunkTypeChangedEvent -= TakeTerrain;
        ChunkTypeController.OpponentChunkTypeChangedEvent -= TakeOpponentTerrain;
        GameManager.Instance?.OnGameplayStart.Remove(ButtonPlay);
        GameManager.Instance?.OnGameplayStop.Remove(StopGame);
    }

    public void CreateLevel() => CreateLevel(useLegendary: false);

    /// <summary>Draws a track and puts both racers at its start. Again for who wants another one.</summary>
    public void CreateLevel(bool useLegendary)
    {
        Track.GenerateChunks(useLegendary);
        AvailableCarTypes = Track.AvailableChunks.ConvertAll(static c => c.BestCarType);
        OpponentAvailableCarTypes = Track.AvailableChunks.ConvertAll(static c => c.RandomBestCarType);
        AvailableCars = AvailableCarTypes.ConvertAll(form => GetCar(form, forOpponent: false)!);
        AvailableCarSprites = AvailableCarTypes.ConvertAll(GetSprite);
        CurrentCarType = OpponentCurrentCarType = CarTypeEnum.None;
        CurrentPerfects = OpponentCurrentPerfects = StartPerfectsCount;
        (PlayerPosition, OpponentPosition) = (1, 2);
        ChangeCar(Track.GetCurrentBestCar(forOpponent: false), force: true);
        ChangeOpponentCar(Track.GetCurrentBestCar(forOpponent: true), force: true);
        Track.StartChunkAndSetPositions(CurrentCar!);
        Events.Each(LevelCreatedEvent, h => h(CurrentCar!, OpponentCurrentCar!, AvailableCars));
    }

    public CarType? GetCar(CarTypeEnum form, bool forOpponent) => (forOpponent ? opponentCars : cars).Find(c => c.MyCarType == form);
    public Tumble.Drawing.Picture? GetSprite(CarTypeEnum form) => GetParams(form)?.sprite;
    public CarTypeParams? GetParams(CarTypeEnum form) => carParams.Find(p => p.carType == form);

    internal static void Reset()
    {
        CarTypeChangedEvent = OpponentCarTypeChangedEvent = null;
        LevelCreatedEvent = LevelStartedEvent = null;
        LevelEndedEvent = null;
        (PlayerPosition, OpponentPosition) = (1, 2);
    }
}
