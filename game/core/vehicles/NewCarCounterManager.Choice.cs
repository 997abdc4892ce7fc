namespace Hurtle;

/// <summary>The player's choice, and the vehicles that levels impose.</summary>
public sealed partial class NewCarCounterManager
{
    /// <summary>The place of the chosen vehicle in the roster.</summary>
    public int SelectedCarID
    {
        get => Prefs.GetInt("selectedCar");
        set => Prefs.SetInt("selectedCar", value);
    }

    /// <summary>Chosen instead of the level's own vehicle; -1 for none.</summary>
    public int OverrideCar
    {
        get => Prefs.GetInt("overrideCar", -1);
        set => Prefs.SetInt("overrideCar", value);
    }

    /// <summary>The last run opened a new level, whose own vehicle is due.</summary>
    public static bool DoForceDefaultCarOnNewLevel
    {
        get => Prefs.GetInt("_DFDCONL") == 1;
        set => Prefs.SetInt("_DFDCONL", value ? 1 : 0);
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
        if (id >= 0)
            SelectedCarID = id;
        else if (name.Length > 0)   // other levels impose one, this one doesn't
            EngineLog.Error($"A level imposes the vehicle \"{name}\", which isn't in the roster; the present one stays", this);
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
