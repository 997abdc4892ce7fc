using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The vehicle as that what is played.</summary>
public sealed partial class RearWheelDrive : IRosterVehicle
{
    Body? IPlayed.Body => rigid;
    Vector3 IPlayed.Position => HeroPosition;
    int IPlayed.Distance => currentDistance;
    int? IPlayed.Way => gauge?.Way;
    bool IPlayed.HasDriver => Alive(ragdollController);
    bool IPlayed.IsInAir => flying;

    bool IPlayed.End(RunEnding how)
    {
        switch (how)
        {
            case RunEnding.Won:
                return SceneWin();
            case RunEnding.Arrived:
                DoEndGame(withFlag: false);
                break;
            case RunEnding.Lost:
                SoftResetGameplay(destroyCar: false);
                break;
            default:
                TrySoftResetGameplay();
                break;
        }
        return true;
    }
}
