using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Lets things go that hung on a vehicle: doors, wheels, cargo.</summary>
static class LooseParts
{
    /// <summary>Metres from the ground to the middle of a part that was pressed into it.</summary>
    const float Lift = 0.3f;

    /// <summary>Lets a part go from its vehicle, and pass through that until it is clear of it.</summary>
    /// <param name="parent">What it hangs below from now on; nothing for the top of the scene.</param>
    public static void LetGo(Body part, Body? vehicle, SceneObject? parent = null)
    {
        part.IsKinematic = false;   // before it leaves the vehicle, or nobody would know from what it has to get clear
        part.Object.SetParent(parent);
        part.Interpolation = Interpolation.Interpolate;   // its vehicle has taken it from all that turns with it
        if (EngineObject.Alive(vehicle))
            PutAboveGround(part, vehicle.WorldCentreOfMass);
    }

    /// <summary>While it hung there nothing stopped it: below the ground it would fall for ever.</summary>
    static void PutAboveGround(Body part, Vector3 from)
    {
        if (Scenery.IsBetween(from, part.WorldCentreOfMass, out var hit))
            part.Transform.Position += hit.Point + hit.Normal * Lift - part.WorldCentreOfMass;
    }
}
