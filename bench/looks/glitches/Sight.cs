using System.Numerics;
using Hurtle.Cameras;
using Hurtle.Modes.Sideview;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Bench;

/// <summary>What the window shows in one picture.</summary>
/// <param name="Hero">Whom it is about: who is played, or what stands in his place at the end.</param>
/// <param name="Shape">The window's width to its height.</param>
readonly record struct Sight(View View, Camera Camera, Vector3 Hero, float Shape)
{
    /// <summary>Metres before the eye within which it can't be told where a point lies in the picture, and from which on all is far.</summary>
    const float Nearest = 0.1f, Far = 60;

    /// <summary>Points of the picture that tell how it moves, in parts of their distance from the eye.</summary>
    static readonly Vector2[] marks = [new(0, 0), new(0.3f, 0), new(0, 0.3f)];

    /// <summary>Null while nothing is shown, or nobody plays: behind the curtain a new scene finds its place.</summary>
    public static Sight? Now
    {
        get
        {
            if (Camera.Shown is not { } camera || GameRun.Now.Stage == GameRun.Stages.Waiting || HeroPlace is not { } hero)
                return null;
            float shape = MathF.Max((Canvas.Width + 2 * Canvas.Margin) / Canvas.Height, camera.Shape);
            return new(camera.ViewIn(shape), camera, hero, shape);
        }
    }

    static Vector3? HeroPlace =>
        CameraMove.Instance is { } rig && (rig.Portrayed.OrNull()?.Transform ?? rig.Scene.OrNull()) is { } scene ? scene.Position
        : CameraMove2D.Instance?.targetRigid.OrNull()?.Transform.Position ?? Played.Current?.Position;   // the sling's next car waits while its last driver is shown

    public float Distance => Vector3.Distance(View.Eye, Hero);

    public bool Shows(Vector3 point) => Place(point) is { } at && MathF.Abs(at.X) < Shape && MathF.Abs(at.Y) < 1;

    /// <summary>Degrees by which the eye looks elsewhere, or has gone round him.</summary>
    public float TurnFrom(in Sight before) => MathF.Max(Between(View.Forward, before.View.Forward), Between(View.Eye - Hero, before.View.Eye - before.Hero));

    static float Between(Vector3 one, Vector3 other) => float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(Vectors.Unit(one), Vectors.Unit(other)), -1, 1)));

    /// <summary>
    /// How far things have moved in the picture, in parts of half its height: those that stand, those that go along with him, or those that go as the
    /// eye did before or does after, whichever moved least. So it may start and stop at once, and who hits something may go two steps in that picture, or bounce within it.
    /// </summary>
    public float JumpFrom(in Sight before, Vector3 stepBefore, Vector3 stepAfter)
    {
        var way = View.Eye - before.View.Eye;
        var there = Shared(way, stepBefore.WithY(0), 1) + Shared(way, stepBefore.Y * Vector3.UnitY, 1);   // who comes down goes on along the ground
        float least = MathF.Min(MoveFrom(before), MoveFrom(before, Hero - before.Hero));
        least = MathF.Min(least, MathF.Min(MoveFrom(before, Shared(way, stepBefore, 2)), MoveFrom(before, Shared(way, stepAfter, 2))));
        return MathF.Min(least, MoveFrom(before, there + Shared(way - there, stepAfter, 1)));
    }

    /// <summary>What the eye's way has in common with its step before or after, up to so many of them.</summary>
    static Vector3 Shared(Vector3 way, Vector3 step, float most) =>
        step == default ? default : Math.Clamp(Vector3.Dot(way, step) / step.LengthSquared(), 0, most) * step;

    /// <summary>How far things have moved in the picture that go as far as <paramref name="step"/>.</summary>
    public float MoveFrom(in Sight before, Vector3 step = default)
    {
        float away = Math.Clamp(before.Distance, 1, Far), most = 0;
        foreach (var mark in marks)
        {
            var point = before.View.Eye + away * (before.View.Forward + mark.X * before.View.Right + mark.Y * before.View.Up);
            most = MathF.Max(most, before.Place(point) is { } was && Place(point + step) is { } at ? Vector2.Distance(was, at) : float.PositiveInfinity);
        }
        return most;
    }

    /// <summary>Where a point lies, in parts of half the picture's height from its middle; null behind the eye.</summary>
    Vector2? Place(Vector3 point)
    {
        var at = Vector4.Transform(new Vector4(point, 1), View.Matrix);
        return at.W < Nearest ? null : new(at.X / at.W * Shape, at.Y / at.W);
    }
}
