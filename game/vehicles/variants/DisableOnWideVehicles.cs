namespace Hurtle.Vehicles;

/// <summary>There only for vehicles of usual width; something else may take its place for wide ones.</summary>
public sealed class DisableOnWideVehicles : Component
{
    public SceneObject[] toDisable = [], toEnable = [];

    protected override void OnCreated()
    {
        NewCarCounterManager.SelectedCarEvent += SelectedCar;
        if (NewCarCounterManager.Instance is { } roster)
            SetObject(roster.ItsWideVehicle);
    }

    protected override void OnDestroyed() => NewCarCounterManager.SelectedCarEvent -= SelectedCar;

    public void SelectedCar(NewCarCounterManager.CarSettings carSettings) => SetObject(carSettings.itsWideVehicle);

    public void SetObject(bool itsWide)
    {
        Object.SetActive(!itsWide);
        toDisable.SetActive(!itsWide);
        toEnable.SetActive(itsWide);
    }
}
