using Hurtle.Levels;

namespace Hurtle.Modes.Sideview;

/// <summary>What a simulated player does: he keeps the nose along the flight, looks five times a second, and lets go once he has won or nothing moves.</summary>
public sealed partial class CarController : IFinger
{
    /// <summary>Seconds: from one look to the next, and until he gives up a car that is stuck.</summary>
    const float Look = 0.2f, Patience = 1;

    float nextLook, stuckSince = float.PositiveInfinity;
    bool thumbIsDown;

    bool IFinger.Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        if (!Enabled || !GameManager.inGameplay)
            return false;
        bool holds = style.Holds();
        if (Clock.Real >= nextLook)
        {
            nextLook = Clock.Real + Look;
            thumbIsDown = !AfterJumpDelay || AnyWheelsTouchingSomething || WantsNoseUp();
        }
        if (!AfterJump || MyVelocity.Length() >= Rest)
            stuckSince = Clock.Real;
        if (holds && thumbIsDown && !FinishTrigger.IsDone && Clock.Real < stuckSince + Patience)
            point = AutoPlayer.Thumb;
        return true;
    }

    /// <summary>Whether the turn would end below the way that the car flies, if it were stopped from now on.</summary>
    bool WantsNoseUp()
    {
        float spin = carRigid.AngularVelocity, slowing = MathF.Max(angularVelocitySpeed * 60, 1);
        float turn = MathF.IEEERemainder(carRigid.Transform.Euler.Z + spin * MathF.Abs(spin) / (2 * slowing), 360);
        float flight = MathF.Atan2(MyVelocity.Y, MathF.Max(MyVelocity.X, 1)) * 180 / MathF.PI;
        return turn < flight / 2;
    }
}
