using Hurtle.Modes.Sideview;
using Tumble.Physics2D;

namespace Hurtle;

/// <summary>Seen from the side, a car of the sling also ends its shot, and a parked one becomes a wreck.</summary>
public sealed partial class TriggerDisableObject : ITriggerEntered2D
{
    public void OnTriggerEntered(Collider2D other)
    {
        if (selfDisabe)
        {
            Object.SetActive(false);
            return;
        }
        other.Object.Get<SceneCar2D>()?.DestroyCar();
        if (other.Object.InParents<CarSlingshotController>() is { } car)
        {
            car.Object.SetActive(false);
            car.TryGameOver();
        }
        else
            other.Object.SetActive(false);
    }
}
