using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>Where a ball lies that missed its goal: between the result's title and its panel, from a side on which nothing hides it.</summary>
sealed class RestView
{
    /// <summary>Degrees by which the eye looks past it, down to where the panel is, metres that are kept clear before it, and the share of the way that the eye makes in a real second.</summary>
    const float Below = 19, Sight = 0.25f, Rate = 5;

    /// <summary>Metres from the ball to the eye: from behind, for the goals to be in the background.</summary>
    static readonly Vector3 behind = new(0, 0.35f, -3.4f);

    float? side;
    float surface;

    public void Show(Transform eye, Body ball)
    {
        var at = ball.Transform.Position;
        if (side is null)
            (side, surface) = (FreeSide.Of(ball, at + Sight * Vector3.UnitY, behind, Sight), GameRun.Now.IsLost ? at.Y : float.MinValue);
        at.Y = MathF.Max(at.Y, surface);   // it may sink
        var place = at + Vector3.Transform(behind, Angles.ToTurn(0, side.Value, 0));
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        eye.Position = Ease.Mix(eye.Position, place, share);
        eye.Rotation = Ease.Mix(eye.Rotation, Angles.Look(at - place) * Angles.ToTurn(Below, 0, 0), share);
    }
}
