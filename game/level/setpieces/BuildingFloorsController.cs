using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Content knows them by these numbers.</summary>
public enum BuildingType { blok = 0, house = 1, LENGTH = 2 }

/// <summary>A floor of a building into which the vehicle may burst: its inside comes, and a bystander's camcorder shows it.</summary>
public sealed class BuildingFloorsController : Component, ITriggerEntered
{
    /// <summary>Real seconds that the camcorder shows, and metres from the vehicle ahead to the burst.</summary>
    const float Shown = 5, Ahead = 2;

    public BuildingType myBuildingType;

    public void OnTriggerEntered(Collider other)
    {
        if (Get<Collider>() is not { Enabled: true } own || Player.VehicleOf(other) is not { } vehicle)
            return;
        own.Enabled = false;
        if (BuildingsInsideBuffer.Instance?.GetInside(myBuildingType) is { } inside)
        {
            SlowMotionCamera.Instance?.EnableSlowMotionCamera(Transform, Shown);
            inside.Place(Transform.Position, Transform.Rotation);
            inside.Object.SetActive(true);
        }
        var at = vehicle.Object.Transform;
        ParticleController.Instance?.ShowParticle(at.Position + at.Forward * Ahead, ParticleController.Type.explosionWall);
    }
}
