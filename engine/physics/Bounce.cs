using System.Numerics;
using Jitter2.Dynamics;

namespace Tumble.Physics;

/// <summary>
/// Sends back what hits something bouncy. The solver's own way wouldn't do: it forgets to bounce whatever is so fast that it was stopped
/// ahead of the touch, and knows one bounciness for a whole body.
/// </summary>
static class Bounce
{
    public static void Between(Touch touch, in ContactData contact, uint solved)
    {
        float bounciness = (touch.A.Grip.Bounciness + touch.B.Grip.Bounciness) / 2;
        float approach = Vector3.Dot(touch.Velocity, touch.Normal);
        if (bounciness <= 0 || approach < PhysicsWorld.BounceThreshold)
            return;
        var (a, b, point) = (touch.A.Actor?.Rigid, touch.B.Actor?.Rigid, Middle(contact, solved));
        float speed = Vector3.Dot((b?.SpeedAt(point) ?? default) - (a?.SpeedAt(point) ?? default), touch.Normal);
        float lightness = (a?.LightnessAt(point, touch.Normal) ?? 0) + (b?.LightnessAt(point, touch.Normal) ?? 0);
        if (lightness <= 0)
            return;
        var impulse = touch.Normal * ((speed + bounciness * approach) / lightness);
        a?.Kick(impulse, point);
        b?.Kick(-impulse, point);
    }

    /// <summary>Off the middle a flat landing would turn into a somersault.</summary>
    static Vector3 Middle(in ContactData contact, uint solved)
    {
        Vector3 sum = default;
        int count = 0;
        if ((solved & ContactData.MaskContact0) != 0)
            (sum, count) = (sum + contact.Contact0.RelativePosition1, count + 1);
        if ((solved & ContactData.MaskContact1) != 0)
            (sum, count) = (sum + contact.Contact1.RelativePosition1, count + 1);
        if ((solved & ContactData.MaskContact2) != 0)
            (sum, count) = (sum + contact.Contact2.RelativePosition1, count + 1);
        if ((solved & ContactData.MaskContact3) != 0)
            (sum, count) = (sum + contact.Contact3.RelativePosition1, count + 1);
        return contact.Body1.Data.Position + sum / count;
    }
}
