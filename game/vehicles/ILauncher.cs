namespace Hurtle.Vehicles;

/// <summary>Something at the top of a level's road that starts the vehicle: it does so by <see cref="RearWheelDrive.SlingshotShoot"/>.</summary>
public interface ILauncher
{
    /// <summary>The run has begun. True if it keeps the vehicle for now, and starts it later.</summary>
    bool Take(RearWheelDrive vehicle);
}
