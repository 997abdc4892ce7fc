/*
 * Builds a twin of a vehicle from its enabled mesh renderers only, without any other component.
 * The parts hang directly below the twin, whatever their depth in the vehicle. The twin itself
 * isn't given the vehicle's position or rotation, so the caller has to place it.
 */
using Tumble.Drawing;

namespace Hurtle;

/// <summary>Makes what looks like a vehicle at this moment, but can't be touched and does nothing.</summary>
public static class Lookalike
{
    public static SceneObject Of(SceneObject vehicle)
    {
        var twin = new SceneObject(vehicle.Name);
        var place = vehicle.Transform;
        foreach (var original in vehicle.AllInChildren<MeshRenderer>())
        {
            if (!original.Enabled)
                continue;
            var part = new SceneObject(original.Name);
            part.SetParent(twin, keepWorld: false);
            part.Transform.LocalPosition = place.ToLocal(original.Transform.Position);
            // Takes the vehicle's own rotation out: with the vehicle turned by 90 degrees and a
            // part by 120 about the same axis, 30 remain.
            part.Transform.LocalRotation = Quaternion.Inverse(place.Rotation) * original.Transform.Rotation;
            part.Transform.LocalScale = original.Transform.Scale;
            var copy = part.Add<MeshRenderer>();
            (copy.Mesh, copy.paint, copy.tint, copy.surface) = (original.Mesh, original.paint, original.tint, original.surface);
            copy.SharedMaterials = original.SharedMaterials;
        }
        return twin;
    }
}
