/*
 * Paints up to two lamp materials red and glowing when lit, and back to their unlit colour when
 * not. Light repaints only when the state changes, which it keeps in brakin; PutOutColour repaints
 * at once and leaves brakin as it was.
 */
using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>The lamps at the back. While they are lit, the wheels are braked.</summary>
sealed class BrakeLights
{
    static readonly Colour stopMatColorOn = new(1, 0, 0);

    readonly RearWheelDrive car;
    readonly Material? myStopMat, myStopMat2;
    /// <summary>
    /// Read from the first lamp's material but used for both; stays white if that one is missing.
    /// </summary>
    readonly Colour stopMatColorOff = Colour.White;

    public bool brakin;

    public BrakeLights(RearWheelDrive car)
    {
        this.car = car;
        myStopMat = FindMaterial(car.stopMatRend);
        myStopMat2 = FindMaterial(car.stopMatRend2);
        if (myStopMat is not null)
            stopMatColorOff = myStopMat.colour;
    }

    Material? FindMaterial(Renderer? renderer)
    {
        // No renderer means no lamp, without an error; an index of 2 with 2 slots is logged.
        if (renderer.OrNull() is not { } found)
            return null;
        if (car.stopMatIndex < found.SlotCount)
            return found.OwnMaterial(car.stopMatIndex);
        EngineLog.Error($"The brake lights are to be material {car.stopMatIndex} (stopMatIndex) of {found.Name}, which has {found.SlotCount}", car);
        return null;
    }

    public void Light(bool lit)
    {
        if (lit == brakin)
            return;
        brakin = lit;
        SetBrakeMatColor(lit);
    }

    public void PutOutColour() => SetBrakeMatColor(false);

    void SetBrakeMatColor(bool lit)
    {
        Paint(myStopMat, lit);
        Paint(myStopMat2, lit);
        // Goes by car.braking at this moment, not by lit.
        car.brakeLightsObject.OrNull()?.SetActive(car.braking);
    }

    void Paint(Material? material, bool lit)
    {
        if (material is null)
            return;
        material.colour = lit ? stopMatColorOn : stopMatColorOff;
        material.glow = lit ? 1 : 0;
    }
}
