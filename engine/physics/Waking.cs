using System.Runtime.CompilerServices;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Tumble.Physics;

/// <summary>Wakes what the solver has put to rest.</summary>
static class Waking
{
    public static void Wake(RigidBody body)
    {
        if (body.MotionType == MotionType.Static)
            return;   // awake, the ground would be looked through for a second, triangle by triangle
        body.SetActivationState(true);
        // The solver decides who sleeps at the end of a step and carries it out in the next one, whatever was asked for in between.
        IsKeptAwake(body.Island) = true;
    }

    /// <summary>Wakes all that touches a body: it may have lain on it.</summary>
    public static void WakeAround(RigidBody body)
    {
        foreach (var touch in body.Contacts)
            Wake(touch.Body1 == body ? touch.Body2 : touch.Body1);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "MarkedAsActive")]
    static extern ref bool IsKeptAwake(Island island);
}
