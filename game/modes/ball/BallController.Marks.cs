using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>The marks that it leaves as it rolls.</summary>
public sealed partial class BallController
{
    /// <summary>Metres down to the ground, at most, and above it; and frames in the air that end a mark.</summary>
    const float Reach = 10, AboveGround = 0.1f;
    const int EndsAfter = 2;

    int skidemarkID = -1, streakNoGround;

    void DrawMark()
    {
        if (Skidmarks.Instance is not { } marks)
            return;
        if (isGrounded && PhysicsWorld.Raycast(Transform.Position, -Vector3.UnitY, out var hit, Reach, Layers.Mask("Default")))
        {
            marks.markWidth = Dice.Real(0.1f, 0.3f);
            skidemarkID = marks.AddSkidMark(Transform.Position with { Y = hit.Point.Y + AboveGround }, 1, skidemarkID);
        }
        else if (++streakNoGround > EndsAfter)
            (skidemarkID, streakNoGround) = (-1, 0);
    }
}
