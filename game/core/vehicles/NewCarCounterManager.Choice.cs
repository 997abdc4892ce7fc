namespace Hurtle;

/// <summary>The player's choice, and the vehicles that levels impose.</summary>
public sealed partial class NewCarCounterManager
{
    const int NotRead = -999;

    static int forceDefault = -1;
    int selectedCar = -1, overrideCar = NotRead;

    public int SelectedCarID
    {
        get => selectedCar == -1 ? selectedCar = Prefs.GetInt("selectedCar") : selectedCar;
        set
        {
            if (value == SelectedCarID)
                return;
            selectedCar = value;
            Prefs.SetInt("selectedCar", value);
        }
    }

    /// <summary>Chosen instead of the level's own vehicle; -1 for none.</summary>
    public int OverrideCar
    {
        get => overrideCar == NotRead ? overrideCar = Prefs.GetInt("overrideCar", -1) : overrideCar;
        set
        {
            if (value == OverrideCar)
                return;
            overrideCar = value;
            Prefs.SetInt("overrideCar", value);
        }
    }

    /// <summary>The last run opened a new level, whose own vehicle is due.</summary>
    public static bool DoForceDefaultCarOnNewLevel
    {
        get
        {
            if (forceDefault == -1)
                forceDefault = Prefs.GetInt("_DFDCONL");
            return forceDefault == 1;
        }
        set
        {
            if (value == DoForceDefaultCarOnNewLevel)
                return;
            forceDefault = value ? 1 : 0;
            Prefs.SetInt("_DFDCONL", forceDefault);
        }
    }

    void ChooseForLevel()
    {
        if (LevelSelectController.Instance is { IsForcedVehicle: true })
        {
            if (OverrideCar == -1 || forceDefaultCarOnNewLevel && DoForceDefaultCarOnNewLevel)
                SelectForcedCar(loadCar: false);
            else
                SelectedCarID = OverrideCar;
        }
        DoForceDefaultCarOnNewLevel = false;
    }

    /// <summary>Back to the vehicle that the level imposes.</summary>
    public void SelectForcedCar(bool loadCar = true)
    {
        if (LevelSelectController.Instance is not { IsForcedVehicle: true } levels)
            return;
        OverrideCar = -1;
        string name = levels.LoopLevelSettings.forcedHero;
        int id = CarParameters.FindIndex(c => c.name == name);
        if (id < 0)
            EngineLog.Error($"A level imposes the vehicle \"{name}\", which isn't in the roster; the present one stays", this);
        else
            SelectedCarID = id;
        if (loadCar)
            ChangeCar(SelectedCarID);
    }

    /// <summary>The vehicles of the levels first, in their order, then the rest.</summary>
    void OrderByLevels()
    {
        if (isOrdered)
            return;
        isOrdered = true;
        if (!useDefaultWithForcedVehicles || LevelSelectController.Instance is not { IsForcedVehicle: true } levels)
            return;
        var ordered = new List<CarSettings>();
        foreach (string name in levels.ForcedVehicleNames)
        {
            if (carParameters.Find(c => !c.wasFound && c.name == name) is not { } car)
                continue;
            car.wasFound = true;
            ordered.Add(car);
        }
        foreach (var car in carParameters)
            if (!ordered.Contains(car))
                ordered.Add(car);
        carParameters = ordered;
    }
}
