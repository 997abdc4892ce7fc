namespace Hurtle;

/// <summary>A vehicle that stands in the roster: chosen from the list, and loaded from "Cars/NAME".</summary>
public interface IRosterVehicle : IPlayed
{
    /// <summary>Puts it on its pad; then it waits for <see cref="SelectCar"/>.</summary>
    void Init(NewCarCounterManager.CarSettings car);

    /// <summary>Takes this vehicle for the next run.</summary>
    void SelectCar();
}
