using Tumble.Animation;

namespace Hurtle.Modes.Ball;

/// <summary>On the hero's figure: he has eyes for his ball alone, so once in each run he runs into something that stands in the street, each time into another thing. One sees it coming, and his face.</summary>
public sealed class InHisWay : Component
{
    /// <summary>Metres to it as one sees him coming, his m/s, and the seconds for which he stays there.</summary>
    const float Ahead = 3.4f, Runs = 7, Stays = 1;

    /// <summary>m/s of a ball that will still roll after that, and below which it is high time.</summary>
    const float Fast = 3.5f, Late = 8;

    /// <summary>Metres from him within which something is in his way: ahead, and to either side, since the picture changes in between.</summary>
    const float Nearest = 2, Farthest = 30, Aside = 9;

    /// <summary>Metres from the thing to the eye: aside, up and on; and from his soles up to what it looks at.</summary>
    static readonly Vector3 eye = new(1.5f, 1.1f, 1.9f);
    const float Face = 0.85f;

    /// <summary>The share of that way in a wide window, where he can't be too large for it.</summary>
    const float Nearer = 0.8f;

    /// <summary>Metres round where he comes from, and round the eye, in which nothing else stands.</summary>
    const float Room = 0.6f;

    /// <summary>Metres round the eye without bins, which may still fly.</summary>
    const float Clear = 3;

    ClipPlayer clips = null!;
    Mishaps? mishaps;
    List<Obstacle>? things;
    Obstacle? met;
    float left, sinceHit;
    bool isOver;

    protected override void OnFirstFrame() => (clips, mishaps) = (Get<ClipPlayer>()!, Get<Mishaps>());

    /// <summary>Whether he is busy with it.</summary>
    internal bool Goes(BallController ball)
    {
        if (isOver || met is null && !Begins(ball))
            return false;
        Elbows.TakeAway(Eye(met!), Clear);
        if (left > 0)
        {
            float step = MathF.Min(Runs * Clock.Delta, left);
            Transform.Position += step * met!.Transform.Forward;
            if ((left -= step) <= 0)
                Hit();
        }
        else if ((sinceHit += Clock.Delta) > Stays)
            End();
        return !isOver;
    }

    internal void End()
    {
        isOver = true;
        CameraController.Instance?.Near.End();
    }

    bool Begins(BallController ball)
    {
        if (!ball.HasLanded || ball.Rigid.Velocity.Length() is var speed && speed < Fast
            || speed > Late && mishaps.OrNull() is { IsGoingOn: true } || CameraController.Instance is not { } camera)
            return false;
        things ??= Find.All<Obstacle>();
        if (!things.Exists(IsInHisWay))
            return false;
        met = Rota.Next(things.FindAll(IsInHisWay), static one => one.clip)!;
        left = Ahead - met.reach;
        Transform.Place(Start(met), met.Transform.Rotation);
        clips.CrossFade("Running", 0);
        camera.Near.Begin(Eye(met), Transform, Face);
        return true;
    }

    bool IsInHisWay(Obstacle thing)
    {
        var way = thing.Transform.Position - Transform.Position;
        return way.Z is > Nearest and < Farthest && MathF.Abs(way.X) < Aside && HasRoom(thing);
    }

    /// <summary>For him to come, and for the eye.</summary>
    internal static bool HasRoom(Obstacle thing) => Elbows.IsFree(Start(thing), Room) && Elbows.IsFree(Eye(thing), Room);

    static Vector3 Start(Obstacle thing) => thing.Transform.Position - Ahead * thing.Transform.Forward;
    static Vector3 Eye(Obstacle thing) => thing.Transform.Position + Vector3.Transform((Tumble.UI.Canvas.HasRoomBeside ? Nearer : 1) * eye, thing.Transform.Rotation * Angles.ToTurn(0, thing.aside, 0));

    void Hit()
    {
        clips.CrossFade(met!.clip, 0.04f);
        mishaps.OrNull()?.Collide();
    }
}
