using Tumble.Drawing;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// Shows the player's vehicle, as it stands at the start, here too: where the drawn ramp begins. It can't be touched, and goes once the run has
/// taken the eye away from here.
/// </summary>
public sealed class VehicleTwin : Component
{
    /// <summary>Seconds of game time in which a vehicle comes to rest at the start, and real ones in which the eye leaves.</summary>
    const float Settles = 0.5f, Leaves = 0.5f;

    float restedFor;
    SceneObject? twin;

    protected override void OnFrame()
    {
        if (GameManager.wasInGameplay)
        {
            Enabled = false;
            Later(Leave, Leaves);
        }
        else if (twin is null && Played.Current is { } vehicle && (restedFor += Clock.Delta) > Settles)
            Copy(vehicle.Object);
    }

    void Leave() => twin.OrNull()?.SetActive(false);

    void Copy(SceneObject vehicle)
    {
        twin = new SceneObject(vehicle.Name);
        twin.SetParent(Object, keepWorld: false);
        var place = vehicle.Transform;
        foreach (var original in vehicle.AllInChildren<MeshRenderer>())
        {
            if (!original.Enabled)
                continue;
            var part = new SceneObject(original.Name);
            part.SetParent(twin, keepWorld: false);
            part.Transform.LocalPosition = place.ToLocal(original.Transform.Position);
            part.Transform.LocalRotation = Quaternion.Inverse(place.Rotation) * original.Transform.Rotation;
            part.Transform.LocalScale = original.Transform.Scale;
            var copy = part.Add<MeshRenderer>();
            (copy.Mesh, copy.paint, copy.tint, copy.surface) = (original.Mesh, original.paint, original.tint, original.surface);
            copy.SharedMaterials = original.SharedMaterials;
        }
    }
}
