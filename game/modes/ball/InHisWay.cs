using Tumble.Animation;

namespace Hurtle.Modes.Ball;

/// <summary>On the hero's figure: he has eyes for his ball alone, so once in each run he runs into something, each time into another thing. One sees it coming, and his face.</summary>
public sealed class InHisWay : Component
{
    public sealed class Thing
    {
        /// <summary>Stands where he runs, and looks where he does.</summary>
        public Transform thing = null!;

        /// <summary>Metres before it at which he is stopped, and how that looks.</summary>
        public float reach = 0.3f;
        public string clip = "";
    }

    public List<Thing> things = [];

    /// <summary>Metres to it as one sees him coming, his m/s, and the seconds for which he stays there.</summary>
    const float Ahead = 4.5f, Runs = 8, Stays = 1;

    /// <summary>m/s of a ball that will still roll after that, and below which it is high time.</summary>
    const float Fast = 3.5f, Late = 8;

    /// <summary>Metres from the thing to the eye: aside, up and on; and from his soles up to what it looks at.</summary>
    static readonly Vector3 eye = new(1.3f, 1.1f, 1.9f);
    const float Face = 0.85f;

    /// <summary>Metres round the thing, and round the eye, in which nothing else stands.</summary>
    const float Room = 1.3f, Sight = 0.6f;

    ClipPlayer clips = null!;
    Mishaps? mishaps;
    Thing? met;
    Vector3 way;
    float left, sinceHit;
    bool isOver;

    protected override void OnFirstFrame() => (clips, mishaps) = (Get<ClipPlayer>()!, Get<Mishaps>());

    /// <summary>Whether he is busy with it.</summary>
    internal bool Goes(BallController ball, Vector3 velocity)
    {
        if (isOver || met is null && !Begins(ball, velocity))
            return false;
        if (left > 0)
        {
            float step = MathF.Min(Runs * Clock.Delta, left);
            Transform.Position += step * way;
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
        met?.thing.Object.SetActive(false);   // nobody looks there any more
        CameraController.Instance?.Near.End();
    }

    bool Begins(BallController ball, Vector3 velocity)
    {
        if (things.Count == 0 || !ball.HasLanded || ball.Rigid.Velocity.Length() is var speed && speed < Fast
            || speed > Late && mishaps.OrNull() is { IsGoingOn: true } || CameraController.Instance is not { } camera)
            return false;
        way = Vectors.Unit(velocity.WithY(0));
        var place = Transform.Position + Ahead * way;
        var right = Vector3.Cross(Vector3.UnitY, way);
        var from = place + eye.X * right + eye.Y * Vector3.UnitY + eye.Z * way;
        if (!Elbows.IsLevel(Transform.Position, place) || !Elbows.IsFree(place, Room) || !Elbows.IsFree(from, Sight))
            return false;
        met = Rota.Next(things, static one => one.clip)!;
        left = Ahead - met.reach;
        met.thing.Object.SetParent(null);
        met.thing.Place(Elbows.OnGround(place + Vector3.UnitY), Angles.Look(way));
        met.thing.Object.SetActive(true);
        Transform.Rotation = Angles.Look(way);
        clips.CrossFade("Running", 0);
        camera.Near.Begin(from, Transform, Face);
        return true;
    }

    void Hit()
    {
        clips.CrossFade(met!.clip, 0.04f);
        mishaps.OrNull()?.Collide();
    }
}
