using GameCore.Utils;
using Hurtle.Cameras;
using Hurtle.Results;
using Hurtle.Services;
using Hurtle.Vehicles;
using UI.CarSelect;
using Utils.Socials;

namespace Hurtle;

/// <summary>The vehicles that a player can choose, which one he has chosen, and the one that stands in the level.</summary>
public sealed partial class NewCarCounterManager : SceneSingleton<NewCarCounterManager>
{
    static int lastSelectedVehicle = -1;

    /// <summary>Raised once in each load of "Main", after its first frame.</summary>
    public static event Action? CarManagerInitialized;

    /// <summary>The chosen vehicle has come and is set up.</summary>
    public static event Action<CarSettings>? SelectedCarEvent;

    /// <summary>Right after it, with the vehicle itself.</summary>
    public static event Action<SceneObject>? LoadVehicleEvent;

    /// <summary>The roster in the order of the list.</summary>
    public List<CarSettings> carParameters = [];

    /// <summary>On levels that impose a vehicle, a new level brings that vehicle back.</summary>
    public bool forceDefaultCarOnNewLevel;

    /// <summary>Levels that impose vehicles only order the list by them.</summary>
    public bool useDefaultWithForcedVehicles;

    /// <summary>Drives as if the player held the screen all the time.</summary>
    public bool autoPlayAndBoost;

    public SceneObject? noTimerObject, timerSceneObject;

    TemplateLoader loader = null!;
    IRosterVehicle? vehicle;
    bool isOrdered;

    /// <summary>A run waits for this.</summary>
    public bool IsCarLoaded { get; private set; }
    public bool IsInitialized { get; private set; }
    public bool AutoPlayAndBoost => autoPlayAndBoost;
    public bool UseDefaultWithForcedVehicles => useDefaultWithForcedVehicles;

    /// <summary>The player's vehicle, once it is there, if it is one of the ramp builds.</summary>
    public RearWheelDrive? CarScript => IsCarLoaded ? (vehicle as RearWheelDrive).OrNull() : null;

    public List<CarSettings> CarParameters
    {
        get
        {
            OrderByLevels();
            return carParameters;
        }
    }

    public CarSettings SelectedCarSettings => CarParameters[SelectedCarID];
    public bool ItsWideVehicle => SelectedCarSettings.itsWideVehicle;

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = Object.Add<TemplateLoader>();
        OrderByLevels();
        LeaveOutAppsWithoutVehicle();
        CarParameterValues.Init();
        for (int i = 0; i < carParameters.Count; i++)
        {
            CarParameterValues.AddValue(i, CarParameterValues.ValueType.SPEED, carParameters[i].speedMultiplier);
            CarParameterValues.AddValue(i, CarParameterValues.ValueType.WEIGHT, carParameters[i].weight);
        }
        ChooseForLevel();
        int id = SelectedCarID;
        if (!IsInRoster(id))
            id = IsInRoster(lastSelectedVehicle) ? lastSelectedVehicle : 0;
        ChangeCar(id);
        timerSceneObject?.SetActive(false);
        noTimerObject?.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        IsInitialized = true;
        Events.Raise(CarManagerInitialized);
    }

    /// <summary>Ignored once a run has begun, until "Main" is loaded anew.</summary>
    /// <param name="wasFromClick">The player chose it from the list; a second tap on a special vehicle brings back the level's own.</param>
    public void ChangeCar(int carID, bool wasFromClick = false)
    {
        if (GameManager.inGameplay || GameManager.wasInGameplay || !IsInRoster(carID))
            return;
        var car = CarParameters[carID];
        bool isForced = LevelSelectController.Instance is { IsForcedVehicle: true };
        if (isForced && wasFromClick && carID == SelectedCarID && car.ItsSpecial)
        {
            SelectForcedCar();
            return;
        }
        IsCarLoaded = false;
        if (loader.IsLoaded || loader.IsLoading)
            loader.Unload();
        if (IsInRoster(SelectedCarID))
            lastSelectedVehicle = SelectedCarID;
        SelectedCarID = carID;
        if (useDefaultWithForcedVehicles || isForced && car.ItsSpecial)
            OverrideCar = carID;
        if (!useDefaultWithForcedVehicles)
            CarSelectPanel.ShowSliderOnID = carID;
        loader.templatePath = "Cars/" + car.name;
        loader.Load(CarLoaded, CarLoadedFail);
    }

    void CarLoaded(SceneObject car)
    {
        vehicle = car.Get<IRosterVehicle>();
        if (vehicle is null)
        {
            EngineLog.Error($"The vehicle {loader.templatePath} has nothing that drives it: no run can start", car);
            return;
        }
        IsCarLoaded = true;
        vehicle.Init(SelectedCarSettings);
        vehicle.SelectCar();
        Played.Come(vehicle);
        CameraMove.Instance?.Follow(vehicle);
        if (vehicle.Body.OrNull() is { } body)
            PointsManager.Instance?.ChangeTargetTrans(body);
        Report.Write("VehicleLoaded", ("name", SelectedCarSettings.name));
        Events.Raise(SelectedCarEvent, SelectedCarSettings);
        Events.Raise(LoadVehicleEvent, car);
    }

    void CarLoadedFail()
    {
        IsCarLoaded = false;
        EngineLog.Error($"There is no vehicle {loader.templatePath}: no run can start", this);
    }

    bool IsInRoster(int carID) => carID >= 0 && carID < CarParameters.Count;

    public bool IsCarUnlocked(int carID) => carID == 0 || IsInRoster(carID);

    /// <summary>0 for a vehicle that isn't in the roster.</summary>
    public int CarParametersID(CarSettings car) => Math.Max(CarParameters.FindIndex(c => c.name == car.name), 0);

    /// <summary>Whether the chosen vehicle earns the bonus of special vehicles.</summary>
    public bool CanAddMoreCoins() =>
        CanAddMoreCoins(SelectedCarSettings.specialCode, SelectedCarSettings.socialType, SelectedCarSettings.crossPromoType);

    /// <summary>Whether the first special vehicle with that code does; without one, that of the network, then that of the game.</summary>
    public bool CanAddMoreCoins(int code, SocialTypeEnum socialType = SocialTypeEnum.NONE, DisplayAppEnumType crossPromoType = DisplayAppEnumType.NONE) =>
        ((code is 0 or 1 or 5 ? null : FindSpecial(c => c.specialCode == code))
            ?? (socialType == SocialTypeEnum.NONE ? null : FindSpecial(c => c.socialType == socialType))
            ?? (crossPromoType == DisplayAppEnumType.NONE ? null : FindSpecial(c => c.crossPromoType == crossPromoType))) is { addMoreCoins: true };

    CarSettings? FindSpecial(Predicate<CarSettings> isIt) => CarParameters.Find(c => c.ItsSpecial && isIt(c));

    public void TeleportAtTheEnd() => CarScript?.TeleportAtTheEnd();

    internal static void Reset()
    {
        lastSelectedVehicle = -1;
        CarManagerInitialized = null;
        SelectedCarEvent = null;
        LoadVehicleEvent = null;
    }
}
