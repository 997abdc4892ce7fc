using Hurtle.Levels;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>What becomes of the hero when his ball missed: each time something else. Behind the last goal somebody laughs at him.</summary>
/// <param name="ways">The first one needs no room, and suits a ball that still moves.</param>
sealed class Misses(Transform hero, ClipPlayer clips, IReadOnlyList<Ending> ways, Transform? laughs)
{
    /// <summary>Real seconds in which he and the ball get there, how high he leaps, and from how far at most, in metres: one sees him all the way.</summary>
    const float Leap = 0.45f, High = 0.5f, Far = 1.2f;

    /// <summary>m/s of a ball that still flies, after a skipped run: then he is on it at once.</summary>
    const float Flies = 3;

    /// <summary>Metres round him without bins.</summary>
    const float Room = 3;

    /// <summary>Kilograms of a ball that can lose its air.</summary>
    const float Light = 3;

    /// <summary>Where who laughs stands, and by how many degrees he looks past the player, at him.</summary>
    static readonly Vector3 besideHim = new(1.1f, 0, -1);
    const float LooksAside = -38;

    Ending? way;
    ClipState playing = null!;
    Vector3 from, ballFrom, ballLay;
    float leapt, radius;
    bool isFree;

    public void Play(BallController ball, Transform eye)
    {
        if (way is null)
            Begin(ball);
        if (!isFree && ball.Rigid.Velocity.Length() > Flies)   // one that he takes along moves as well
            leapt = 1;
        leapt = MathF.Min(leapt + Clock.UnscaledDelta / Leap, 1);
        if (!isFree)
            ballLay = ball.Transform.Position - radius * Vector3.UnitY;
        var facing = Angles.Look((eye.Position - ballLay).WithY(0));
        if (isFree)
        {
            float jump = 4 * way!.jumps * playing.Time01 * (1 - playing.Time01);
            var lies = ballLay + Vector3.Transform(way.ball, facing) + (jump + way.height * radius) * Vector3.UnitY;
            ball.Transform.Position = Ease.Mix(ballFrom, lies, leapt);
        }
        var place = ballLay + Vector3.Transform(way!.hero, facing) + (way.isOnBall ? 2 * radius : 0) * Vector3.UnitY;
        hero.Position = Ease.Mix(from, place, leapt) + 4 * High * leapt * (1 - leapt) * Vector3.UnitY;
        hero.Rotation = facing;
        if (laughs.OrNull() is { } other)
            other.Place(Elbows.OnGround(ballLay + Vector3.Transform(besideHim, facing) + Vector3.UnitY), facing * Angles.ToTurn(0, LooksAside, 0));
    }

    void Begin(BallController ball)
    {
        (from, radius) = (hero.Position, ball.Radius);
        Elbows.TakeAway(ball.Transform.Position, Room);
        ballFrom = ball.Transform.Position;
        var place = !GameRun.Now.IsLost && ball.Rigid.Velocity.Length() < Flies ? Elbows.RoomNear(ball) : null;
        isFree = place is not null;
        way = isFree ? Rota.Next(ways, static one => one.clip, one => one.height >= 1 || ball.Rigid.Mass <= Light)! : ways[0];
        if (CameraController.Instance is { } shown)
            shown.Rest.Settle(place, way.size);
        playing = clips[way.clip]!;
        clips.CrossFade(way.clip, 0.2f);
        ballLay = (place ?? ballFrom) - radius * Vector3.UnitY;
        from = Vectors.Towards(ballLay, from, Far);
        if (isFree)
            ball.Rigid.IsKinematic = true;
        if (way.height < 1)
            (ball.Transform.Rotation, ball.Transform.LocalScale) = (Quaternion.Identity, new(1.2f, way.height, 1.2f));
        if (laughs.OrNull()?.Object is { } other && Passed(ball.Transform.Position) is not null)
        {
            other.SetParent(null);
            other.SetActive(true);
        }
    }

    /// <summary>The last goal, if the ball lies beyond it.</summary>
    public static Vector3? Passed(Vector3 ball)
    {
        Vector3? last = null;
        foreach (var goal in Find.All<SceneTarget>())
            if (last is null || goal.Transform.Position.Z > last.Value.Z)
                last = goal.Transform.Position;
        return last?.Z < ball.Z ? last : null;
    }
}
