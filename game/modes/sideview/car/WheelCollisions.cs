/*
 * Contacts that begin and end move a count up and down, beginning and lasting ones are also handed
 * to the car controller, and after DisableCollisions all three are ignored.
 */
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Counts what a wheel touches, and tells the car that is driven.</summary>
public sealed class WheelCollisions : Component, IContactEntered2D, IContactStayed2D, IContactLeft2D
{
    long touchedCount;
    bool useCarController;

    public bool IsTouching { get; private set; }
    public bool IsActive { get; private set; }

    protected override void OnCreated()
    {
        IsActive = true;
        // Asked only here: a controller that appears later hears nothing from this wheel.
        useCarController = CarController.Instance is not null;
    }

    /// <summary>
    /// The count is cleared too, since contacts that end later no longer lower it.
    /// </summary>
    public void DisableCollisions() => (IsTouching, IsActive, touchedCount) = (false, false, 0);

    public void OnContactEntered(Contact2D contact)
    {
        if (!IsActive)
            return;
        IsTouching = true;
        touchedCount++;
        if (useCarController)
            CarController.Instance?.OnWheelCollisionEnter2D(contact);
    }

    public void OnContactStayed(Contact2D contact)
    {
        if (!IsActive)
            return;
        // Sets the flag without counting, so it can be true while the count is 0.
        IsTouching = true;
        if (useCarController)
            CarController.Instance?.OnWheelCollisionStay2D(contact);
    }

    public void OnContactLeft(Contact2D contact)
    {
        if (!IsActive)
            return;
        // With two contacts, losing one leaves 1 and the wheel still touches; the floor of 0 lets
        // the next contact count as 1.
        touchedCount = Math.Max(touchedCount - 1, 0);
        IsTouching = touchedCount > 0;
    }
}
