using Hurtle.Cameras;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>Where he sits on a ball that missed its goal: between the result's title and its panel, or beside them, from a side on which nothing hides him.</summary>
sealed class RestView
{
    /// <summary>Metres from the ball's top to the middle of both, and from there to the eye: from behind, for the goals to be in the background.</summary>
    const float OverTop = 0.1f;
    static readonly Vector3 behind = new(0, 0.8f, -7);

    /// <summary>Degrees by which the eye looks past him, down to where the panel is.</summary>
    const float Below = 18.5f;

    /// <summary>The way to the eye where the result leaves room beside it: there he is large, in the midst of his street.</summary>
    static readonly Vector3 inPlace = new(0, 0.3f, -4.2f);

    /// <summary>Metres that are kept clear round the line of sight, and behind him if that can be: his colours are those of cars and goals.</summary>
    const float Sight = 0.25f, Background = 7;

    /// <summary>The share of the way that the eye makes in a real second.</summary>
    const float Rate = 5;

    float? side, middle;
    float surface;

    public void Show(Transform eye, Body ball)
    {
        middle ??= OverTop + (ball.Get<Collider>()?.WorldBounds.Size.Y ?? 0) / 2;
        var at = ball.Transform.Position + middle.Value * Vector3.UnitY;
        if (side is null)
            (side, surface) = (FreeSide.Of(ball, at, behind, Sight, Background), GameRun.Now.IsLost ? at.Y : float.MinValue);
        at.Y = MathF.Max(at.Y, surface);   // it may sink
        var (way, below) = Canvas.HasRoomBeside ? (inPlace, 0) : (behind, Below);
        var place = at + Vector3.Transform(way, Angles.ToTurn(0, side.Value, 0));
        float share = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        eye.Position = Ease.Mix(eye.Position, place + ball.Velocity / Rate, share);   // which is how far it is behind one that still flies
        eye.Rotation = Ease.Mix(eye.Rotation, Angles.Look(at - place) * Angles.ToTurn(below, 0, 0), share);
    }
}
