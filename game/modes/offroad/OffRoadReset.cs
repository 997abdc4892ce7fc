namespace Hurtle.Modes.OffRoad;

/// <summary>Takes what this way to play keeps in the process back to the start. For tests.</summary>
static class OffRoadReset
{
    public static void Run()
    {
        VehicleInputProvider.ForgetAll();
        NewMobileVehicleInputProvider.Reset();
        GameVehicleController.Reset();
        VehicleEndGameConditions.Reset();
        LevelModesManager.Reset();
    }
}
