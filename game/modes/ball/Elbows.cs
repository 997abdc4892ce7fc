using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>What stands in the way of who runs: light things he bowls over, over cars he goes, and round all others, as round a bus.</summary>
static class Elbows
{
    /// <summary>Metres: half of his width, and his middle over the ground.</summary>
    const float Width = 0.4f, Waist = 0.8f;

    /// <summary>Metres round him in which light things go: the eye comes after him, and they would stand before it.</summary>
    const float Wake = 1.7f;

    /// <summary>Kilograms that he bowls over, and the m/s with which that flies up, and aside from the ball: out of the picture.</summary>
    const float Light = 5, Up = 4, Aside = 8;

    /// <summary>Metres over the ball up to which he climbs: on a roof above that one would lose him. And the m/s with which he gets off.</summary>
    const float Climbs = 2.8f, GetsOff = 14;

    /// <summary>Metres up to which a thing that he runs straight at is a post, and the seconds before it in which he gets out of its way.</summary>
    const float Post = 1, Notices = 0.15f;

    /// <summary>Metres down in which there has to be ground.</summary>
    const float Reach = 90;

    /// <summary>Metres round a ball that he needs to lie down there, and up to which he takes it to where he has them.</summary>
    const float Step = 1, Farthest = 4;

    /// <summary>Metres that are no step for him.</summary>
    const float StepUp = 0.15f;

    static readonly List<Collider> near = [];
    static readonly List<RayHit> inSight = [];
    static readonly PerRun<int?> solid = new(null);

    /// <summary>All but him and the balls.</summary>
    static int Solid => solid.Value ??= ~Layers.Mask("Vehicle", "Ragdoll0");

    /// <summary>Where a ball can lie on the ground with nothing within a step of it: where it does, or as near as there is room.</summary>
    public static Vector3? RoomNear(BallController ball)
    {
        var here = ball.Transform.Position;
        if (HasRoom(here))
            return here;
        for (float away = Step; away <= Farthest; away += Step)
            for (int turn = 0; turn < 360; turn += 45)
                if (OnGround(here + Vector3.Transform(new(0, Step, away), Angles.ToTurn(0, turn, 0))) + ball.Radius * Vector3.UnitY is var there && HasRoom(there))
                    return there;
        return null;
    }

    static bool HasRoom(Vector3 ball)
    {
        near.Clear();
        var waist = ball + Step * Vector3.UnitY;   // over the ground, which is no obstacle
        return OnGround(ball).Y > ball.Y - Step && PhysicsWorld.OverlapSphere(waist, Step, near, Solid, triggersToo: false) == 0;
    }

    /// <summary>Nothing that stops him is within so many metres of a place on the ground.</summary>
    public static bool IsFree(Vector3 at, float within)
    {
        near.Clear();
        PhysicsWorld.OverlapSphere(OnGround(at + Waist * Vector3.UnitY) + (within + StepUp) * Vector3.UnitY, within, near, Solid, triggersToo: false);
        return near.TrueForAll(static thing => thing.Body is { IsKinematic: false, Mass: < Light });
    }

    /// <summary>He stands on the ground, which is as high there.</summary>
    public static bool IsLevel(Vector3 here, Vector3 there) =>
        MathF.Abs(OnGround(here + Waist * Vector3.UnitY).Y - here.Y) < StepUp && MathF.Abs(OnGround(there + Waist * Vector3.UnitY).Y - here.Y) < StepUp;

    /// <summary>The place below; itself if nothing is there.</summary>
    public static Vector3 OnGround(Vector3 at) =>
        PhysicsWorld.Raycast(at, -Vector3.UnitY, out var hit, Reach, Solid, triggersToo: false) ? hit.Point : at;

    /// <summary>Where he really gets to.</summary>
    /// <param name="floor">How high it is what he stands on there, or has run into.</param>
    public static Vector3 Pass(Vector3 at, Vector3 velocity, BallController ball, out float floor)
    {
        at = KeepOff(at, ball.Transform.Position, ball.Radius + Width);
        var waist = at + Waist * Vector3.UnitY;
        floor = float.MinValue;
        near.Clear();
        PhysicsWorld.OverlapSphere(waist, Wake, near, Solid, triggersToo: false);
        foreach (var thing in near)
            if (thing.Body is { IsKinematic: false, Mass: < Light } body)
                body.Velocity = velocity + new Vector3(MathF.CopySign(Aside, thing.WorldBounds.Centre.X - ball.Transform.Position.X), Up, 0);
        near.Clear();
        PhysicsWorld.OverlapSphere(waist, Width, near, Solid, triggersToo: false);
        foreach (var thing in near)
            if (thing.Body is { IsKinematic: false, Mass: < Light })
                continue;
            else if (IsTooHigh(thing, ball))
                at = StepAside(at, thing, ball);
            else if (thing.Body is { IsKinematic: false })
                floor = MathF.Max(floor, thing.WorldBounds.Max.Y);
            else
                at = KeepOff(at, thing.ClosestPoint(waist), Width);
        if (PhysicsWorld.Raycast(waist, velocity, out var ahead, Notices * velocity.Length(), Solid, triggersToo: false)
            && ahead.Body is not { IsKinematic: false } && ahead.Collider.WorldBounds.Size.X < Post && MathF.Abs(ahead.Normal.Z) > MathF.Abs(ahead.Normal.X))
            at = StepAside(at, ahead.Collider, ball);
        if (PhysicsWorld.Raycast(at + Waist * Vector3.UnitY, -Vector3.UnitY, out var below, Reach, Solid, triggersToo: false) && IsTooHigh(below.Collider, ball))
            at = StepAside(at, below.Collider, ball);
        floor = MathF.Max(floor, OnGround(at + Waist * Vector3.UnitY).Y);
        return at;
    }

    static bool IsTooHigh(Collider thing, BallController ball) =>
        thing.Body is { IsKinematic: false } && thing.WorldBounds.Max.Y > ball.Transform.Position.Y + Climbs;

    /// <summary>To the side on which the ball is.</summary>
    static Vector3 StepAside(Vector3 at, Collider thing, BallController ball)
    {
        var bounds = thing.WorldBounds;
        float edge = ball.Transform.Position.X < (bounds.Min.X + bounds.Max.X) / 2 ? bounds.Min.X - Width : bounds.Max.X + Width;
        return at with { X = Ease.Towards(at.X, edge, GetsOff * Clock.Delta) };
    }

    /// <summary>Metres by which an eye there has to rise to see over the car in which it would be.</summary>
    public static float Over(Vector3 eye)
    {
        float top = eye.Y;
        near.Clear();
        PhysicsWorld.OverlapSphere(eye, Waist, near, Solid, triggersToo: false);
        foreach (var thing in near)
            if (thing.Body is { IsKinematic: false, Mass: > Light })
                top = MathF.Max(top, thing.WorldBounds.Max.Y + Waist);
        return top - eye.Y;
    }

    /// <summary>The share of the way from him to an eye on which nothing large stands.</summary>
    public static float FreeWay(Vector3 soles, Vector3 eye)
    {
        const float Large = 0.8f, Before = 0.3f;   // metres: how wide that is, and what the eye keeps from it
        var chest = soles + Waist * Vector3.UnitY;
        float way = (eye - chest).Length();
        return PhysicsWorld.Raycast(chest, (eye - chest) / way, out var hit, way, Solid, triggersToo: false)
            && hit.Collider.Body is not { IsKinematic: false, Mass: < Light } && hit.Collider.WorldBounds.Size is var size && MathF.Min(size.X, size.Z) > Large
                ? MathF.Max((hit.Point - chest).Length() - Before, 0) / way : 1;
    }

    /// <summary>Nothing that he wouldn't bowl over stands between him and an eye, or round that.</summary>
    public static bool Sees(Vector3 chest, Vector3 eye)
    {
        const float Round = 0.3f;
        inSight.Clear();
        PhysicsWorld.SphereCastAll(chest, Round, eye - chest, inSight, (eye - chest).Length(), Solid, triggersToo: false);
        return inSight.TrueForAll(static hit => hit.Normal == default || hit.Body is { IsKinematic: false, Mass: < Light });   // at what he leans on, any side would do
    }

    /// <summary>Something of that radius would be before who stands there.</summary>
    public static bool IsBetween(Vector3 thing, float radius, Vector3 who, Vector3 eye)
    {
        var (way, there) = ((eye - who).WithY(0), (thing - who).WithY(0));
        float share = Math.Clamp(Vector3.Dot(there, way) / MathF.Max(way.LengthSquared(), 0.01f), 0, 1);
        return share > 0 && Vector3.DistanceSquared(there, share * way) < radius * radius;
    }

    /// <summary>Light things that would stand so many metres round him: where nobody misses them.</summary>
    public static void TakeAway(Vector3 round, float within)
    {
        near.Clear();
        PhysicsWorld.OverlapSphere(round, within, near, Solid, triggersToo: false);
        foreach (var thing in near)
            if (thing.Body is { IsKinematic: false, Mass: < Light } body)
                body.Object.SetActive(false);
    }

    static Vector3 KeepOff(Vector3 at, Vector3 thing, float distance)
    {
        var way = (at - thing).WithY(0);
        float length = way.Length();
        return length >= distance || length < 0.01f ? at : at + way * (distance / length - 1);
    }
}
