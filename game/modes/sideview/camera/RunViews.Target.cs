namespace Hurtle.Modes.Sideview;

/// <summary>Who was thrown out of the sling's car is in the picture's middle: the eye goes round him until one sees the target, too.</summary>
public sealed partial class RunViews
{
    /// <summary>Degrees that it turns at most, to either side: beyond them one would see his back, or what stands beside him would come between.</summary>
    const float FurthestRight = 62, FurthestLeft = -24;

    /// <summary>Metres that the target is behind him at least, the share of the way down to it that the eye looks, and at most so many degrees.</summary>
    const float Behind = 4;
    const float LooksDown = 0.5f, Steepest = 14;

    /// <summary>The share of the rest that it turns in a real second.</summary>
    const float TurnRate = 4;

    float round, down;

    /// <summary>Degrees by which it has gone round him.</summary>
    internal float Round => round;

    void TurnToTarget()
    {
        var (wantedRound, wantedDown) = to.targetWithin is { } within && SlingshotController.Known?.Target.OrNull() is { } target
            ? Beside(target.Position - Transform.Position, within) : default;
        float rate = isCut ? 1 : MathF.Min(TurnRate * Clock.UnscaledDelta, 1);
        (round, down) = (Ease.Mix(round, wantedRound, rate), Ease.Mix(down, wantedDown, rate));
    }

    /// <returns>Degrees that the view is turned and lowered by, beyond its own.</returns>
    (float Round, float Down) Beside(Vector3 way, float within)
    {
        float far = MathF.Max(way.Z, Behind);
        float at = MathF.Atan2(way.X, far) * 180 / MathF.PI, own = to.turn.Y;
        float turned = Math.Clamp(Math.Clamp(own, at - within, at + within), FurthestLeft, FurthestRight);
        float below = MathF.Atan2(-way.Y, MathF.Sqrt(way.X * way.X + far * far)) * 180 / MathF.PI;
        return (turned - own, Math.Clamp(below * LooksDown, 0, Steepest));
    }
}
