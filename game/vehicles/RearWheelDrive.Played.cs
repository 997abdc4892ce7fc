using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The vehicle as that what is played.</summary>
public sealed partial class RearWheelDrive : IRosterVehicle
{
    Body? IPlayed.Body => rigid;
    Vector3 IPlayed.Position => HeroPosition;
    int IPlayed.Distance => currentDistance;
    bool IPlayed.HasDriver => Alive(ragdollController);
    bool IPlayed.IsInAir => flying;
    bool IPlayed.Win() => SceneWin();
    void IPlayed.EndRun() => DoEndGame(withFlag: false);
    void IPlayed.Fall() => SoftResetGameplay(destroyCar: false);
    void IPlayed.GiveUp() => TrySoftResetGameplay();
}
