using Tumble.Physics2D;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>How a simulated player shoots: he looks for the angle at which the car comes down on the next target, pulls as far as he can, and isn't quite exact.</summary>
public sealed partial class SlingshotController : IFinger
{
    /// <summary>Seconds of real time that a pull takes, and for which he aims before he lets go.</summary>
    const float PullTime = 0.6f, AimTime = 0.5f;

    static readonly SlingStyle usual = new();

    float pullStart = -1, angle;

    /// <summary>Degrees at which all shots go, in place of what he would aim at.</summary>
    public static float? Dictated { get; set; }

    bool IFinger.Leads(PlayStyle style, out Vector2? point)
    {
        point = null;
        bool canShoot = !blockInput && currentCarOnSlingshot is { afterJump: false } && (GameManager.inGameplay || GameManager.Instance is { CanStartGameplay: true });
        if (!canShoot || GameManager.Instance?.cam.OrNull() is not { } eye)
        {
            pullStart = -1;
            return GameManager.inGameplay;
        }
        if (pullStart < 0)
        {
            var rest = eye.ToViewport(linePos0);
            bool isInView = rest is { X: > 0.05f and < 0.95f, Y: > 0.05f and < 0.9f };   // the eye may still be at the last car
            if (!isInView || !GameManager.inGameplay && !style.StartsRun())
                return true;
            pullStart = Clock.Real;
            var hand = style as SlingStyle ?? usual;
            angle = Dictated ?? (hand.Aims ? Aim() + Dice.Real(-hand.Unsteadiness, hand.Unsteadiness) : Dice.Real(0, 45));
        }
        float pulled = (Clock.Real - pullStart) / PullTime;
        if (Clock.Real > pullStart + PullTime + AimTime)
        {
            if (Clock.Real > pullStart + PullTime + AimTime * 2)   // nothing came of it
                pullStart = -1;
            return true;
        }
        var to = linePos0 - Direction(angle) * (maxSlingshotLength * Math.Clamp(pulled, 0.1f, 1));
        point = eye.ToViewport(to).Flat() * Canvas.Size;
        return true;
    }

    static Vector3 Direction(float degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180), 0);

    /// <summary>Metres a second at the furthest pull.</summary>
    float FullSpeed => currentCarOnSlingshot is { } car
        ? car.SpeedFor(useSlingshotForceCurve ? slingshotForceCurve.At(Car2DParameters.Instance?.engineUpgradeIndex ?? 0) : slingshotForce) : 0;

    float Aim()
    {
        var targets = Find.All<SceneCar2D>().Where(static car => !car.IsDestroyed).Select(static car => car.Transform.Position).ToList();
        if (targets.Count == 0)
            return 30;
        var target = targets[currentCarIndex % targets.Count] + new Vector3(0, 1.5f, 0);
        float best = 30, least = float.MaxValue;
        for (float degrees = -5; degrees <= 60; degrees++)
        {
            float miss = MathF.Abs(HeightAt(target.X, degrees) - target.Y);
            if (miss < least)
                (best, least) = (degrees, miss);
        }
        return best;
    }

    /// <summary>How high the car would be over that place.</summary>
    float HeightAt(float x, float degrees)
    {
        var from = linePos0 - Direction(degrees) * maxSlingshotLength;
        var speed = Direction(degrees) * FullSpeed;
        float seconds = (x - from.X) / speed.X;
        return from.Y + speed.Y * seconds + PhysicsWorld2D.Gravity.Y * seconds * seconds / 2;
    }
}

/// <summary>How a simulated player shoots with the sling.</summary>
public sealed class SlingStyle : PlayStyle
{
    /// <summary>Looks for the right angle; else he pulls anywhere.</summary>
    public bool Aims { get; init; } = true;

    /// <summary>Degrees by which he may miss.</summary>
    public float Unsteadiness { get; init; } = 2;
}
