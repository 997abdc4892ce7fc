using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// Finds from where somebody is seen best. A shot says whom it shows, the place that the eye would like, and what is worth how much to it; this tries all
/// sides round him and some heights over that place. Whoever begins another shot calls <see cref="Cut"/>: a turn that was found for one means nothing to the next.
/// </summary>
sealed class Vantage
{
    /// <summary>Degrees from one side to the next, and those that it rises.</summary>
    const int Step = 20;
    static readonly float[] lifts = [0, 8, 16, 26, 38, 52];

    /// <summary>What it costs if a wall hides him, more than all else together, an eye within one being as bad as two; and if a tree or a flag hides his middle or one of his sides, so many metres from it.</summary>
    const float Wall = 20, Untouched = 0.4f, Side = 0.6f;

    /// <summary>By how much another place has to be better: else the eye would wander between two that are alike.</summary>
    const float Lead = 0.2f;

    /// <summary>Real seconds from one look to the next, and for which a clear view is kept though a better one may have come up.</summary>
    const float LookInterval = 0.15f, KeptFor = 1.5f;

    /// <summary>The share of the way there that it goes in a real second: when he is hidden, and when another place is only better.</summary>
    const float TurnRate = 2.5f, CalmTurnRate = 0.8f;

    /// <summary>Metres that the line of sight needs round it, and from his head up to where it ends.</summary>
    const float SightRadius = 0.3f, AboveHead = 0.35f;

    /// <summary>m/s above which a thing is about to be out of the way again, and the time scale below which it isn't.</summary>
    const float Passing = 2, Frozen = 0.1f;

    /// <summary>Metres from the eye within which it is in a wall.</summary>
    const float RoundEye = 0.1f;

    /// <summary>Where it looks past him for how open a place is, in parts of the distance to him, and the metres from which on all is far. The low ones keep things out of the foreground.</summary>
    static readonly Vector2[] round = [new(-0.25f, 0.4f), new(0, 0.46f), new(0.25f, 0.4f), new(-0.28f, 0), new(0.28f, 0), new(-0.23f, -0.29f), new(0.23f, -0.29f)];
    const float Far = 14;

    /// <param name="Player">He is in the middle of the picture.</param>
    /// <param name="Turn">The rig's, in degrees, for the place that the eye would like.</param>
    /// <param name="Offset">From the rig to the camera, along the rig's own axes.</param>
    public readonly record struct Shot(Vector3 Player, Vector3 Turn, Vector3 Offset)
    {
        /// <summary>What the camera follows: it hides nobody, nor do its parts.</summary>
        public Body? Followed { get; init; }

        /// <summary>Metres from the picture's middle up to where the line of sight ends: he may lie on the ground, and a vehicle may stand on a slope.</summary>
        public float Above { get; init; } = 0.6f;

        /// <summary>It has to be in sight, too.</summary>
        public Transform? Head { get; init; }

        /// <summary>What it costs to look from a right angle to the side that was asked for, and from each 10 degrees higher.</summary>
        public float Aside { get; init; } = 1;
        public float Up { get; init; } = 0.6f;

        /// <summary>What it costs if something loose hides him: little, as it vanishes.</summary>
        public float Loose { get; init; } = 0.3f;

        /// <summary>What it is worth to see his face from before him, and to see far round him.</summary>
        public float Face { get; init; }
        public float Open { get; init; }

        /// <summary>Rather than easing past a wall it jumps to where he is seen: he turns to us anyway, or the moment is short.</summary>
        public bool Cuts { get; init; }

        /// <summary>Only what hides him makes it look for another place.</summary>
        public bool Stays { get; init; }

        /// <summary>Degrees by which the eye sways to either side of that place.</summary>
        public float Sway { get; init; }
    }

    readonly List<RayHit> inSight = [];
    readonly List<MeshRenderer> drawn = [];
    Vector3 goal, turn;
    double nextLook, nextCut, keepsUntil;
    float turnRate;

    /// <summary>Degrees for the rig on top of the shot's own turn. To be asked in each frame.</summary>
    public Vector3 Seek(in Shot shot)
    {
        if (Clock.RealTime >= nextLook)
        {
            nextLook = Clock.RealTime + LookInterval;
            var way = Way(shot, goal);
            bool isHidden = Hidden(shot, way) >= Wall;
            if (isHidden || Clock.RealTime >= keepsUntil && (!shot.Stays || Covered(shot, way) + CoveredAside(shot, way) > Untouched))   // who drifts may get behind a pier's ladder
                (goal, keepsUntil, turnRate) = (FindBest(shot, Lead), Clock.RealTime + KeptFor, isHidden ? TurnRate : CalmTurnRate);
            if (isHidden && shot.Cuts && Clock.RealTime >= nextCut)   // from there on it eases: as he tumbles among walls it would hop at each look
                (turn, nextCut) = (goal, Clock.RealTime + KeptFor);
        }
        float share = MathF.Min(turnRate * Clock.UnscaledDelta, 1);
        return turn += share * new Vector3(goal.X - turn.X, Angles.Between(turn.Y, goal.Y), 0);
    }

    /// <summary>Something has come between them: the next frame doesn't wait to look.</summary>
    public void LookNow() => nextLook = 0;

    /// <summary>Another shot begins, at its best place.</summary>
    public void Cut(in Shot shot) => (goal, keepsUntil) = (turn = FindBest(shot, 0), Clock.RealTime + KeptFor);

    /// <summary>Looks at once whether there is a better place.</summary>
    /// <returns>By how many degrees that is elsewhere.</returns>
    public float LookAgain(in Shot shot)
    {
        (goal, keepsUntil) = (FindBest(shot, Lead), Clock.RealTime + KeptFor);
        return MathF.Abs(Angles.Between(turn.Y, goal.Y));
    }

    /// <summary>From some side one would see him.</summary>
    public bool Sees(in Shot shot) => Hidden(shot, Way(shot, FindBest(shot, 0))) < Wall;

    /// <summary>For cameras of other rooms as they cut to what came to rest: not even what can't be touched hides it, as trees and flags.</summary>
    /// <returns>Degrees by which to turn the way to the eye.</returns>
    public static float SideOf(Body subject, Vector3 middle, Vector3 toEye)
    {
        var vantage = new Vantage();
        vantage.LookRound(middle, toEye.Length(), thing => !thing.IsBelow(subject.Object));
        return vantage.FindBest(new(middle, default, toEye) { Followed = subject, Above = 0, Aside = 3, Open = 0.5f, Up = Wall }, 0).Y;
    }

    /// <summary>From now on what can't be touched hides him as well, such as trees, flags and the tyres of a pier. It is looked for once, as that takes a while.</summary>
    public void LookRound(Vector3 middle, float reach, Predicate<SceneObject> counts)
    {
        var near = new Bounds(middle - new Vector3(reach), middle + new Vector3(reach));
        drawn.Clear();
        foreach (var thing in Find.All<MeshRenderer>())
            if (thing is { IsOn: true, surface: Surface.Thing } && thing.Bounds.Meets(near) && counts(thing.Object))
                drawn.Add(thing);
    }

    Vector3 FindBest(in Shot shot, float lead)
    {
        var (best, most) = (default(Vector3), float.NegativeInfinity);
        foreach (float lift in lifts)
            for (int side = 0; side < 360; side += Step)
            {
                var more = new Vector3(lift, side, 0);
                var way = Way(shot, more);
                float worth = (more == goal ? lead : 0) - shot.Up * lift / 10 - shot.Aside * (1 - MathF.Cos(float.DegreesToRadians(side)));
                if (shot.Face != 0)
                    worth += shot.Face * Faces.Shown(shot.Head!, Vectors.Unit(way));
                // what costs time comes last, and only where it could still be the best
                if (worth + shot.Open > most && (worth -= Hidden(shot, way)) + shot.Open > most && (worth -= CoveredAside(shot, way)) + shot.Open > most
                    && (shot.Open == 0 || (worth += shot.Open * Openness(shot.Player, way)) > most))
                    (best, most) = (more, worth);
            }
        return best;
    }

    /// <summary>From him to the eye.</summary>
    static Vector3 Way(in Shot shot, Vector3 more) => Vector3.Transform(shot.Offset, Angles.ToTurn(shot.Turn + more));

    float Hidden(in Shot shot, Vector3 way)
    {
        var eye = shot.Player + way;
        float hidden = Before(shot, eye, shot.Player + shot.Above * Vector3.UnitY);
        if (shot.Head is { } head)
            hidden = MathF.Max(hidden, Before(shot, eye, head.Position + AboveHead * Vector3.UnitY));
        return hidden + Covered(shot, way);
    }

    /// <summary>What it costs that trees, flags and the like are before his middle and his sides.</summary>
    float Covered(in Shot shot, Vector3 way)
    {
        float covered = 0;
        var right = Side * Vectors.Unit(Vector3.Cross(way, Vector3.UnitY));
        for (int side = -1; side <= 1 && drawn.Count > 0; side++)
            covered += IsCovered(shot.Player + side * right, shot.Player + way) ? Untouched : 0;
        return covered;
    }

    /// <summary>The same where the eye sways to. It swings into what stands right beside it.</summary>
    float CoveredAside(in Shot shot, Vector3 way) => shot.Sway == 0 ? 0
        : Covered(shot, Vector3.Transform(way, Angles.ToTurn(0, shot.Sway, 0))) + Covered(shot, Vector3.Transform(way, Angles.ToTurn(0, -shot.Sway, 0)));

    /// <summary>What the worst thing costs that is between them.</summary>
    float Before(in Shot shot, Vector3 eye, Vector3 him)
    {
        var way = eye - him;
        inSight.Clear();
        PhysicsWorld.SphereCastAll(him, SightRadius, way, inSight, way.Length(), triggersToo: false);
        float most = 0;
        foreach (var hit in inSight)
            most = MathF.Max(most, hit.Body is { } body ? Hides(body, shot.Followed) ? shot.Loose : 0
                : LeansOn(hit, him, way) ? 0 : Vector3.Distance(hit.Collider.ClosestPoint(eye), eye) < RoundEye ? 2 * Wall : Wall);
        return most;
    }

    static bool Hides(Body loose, Body? followed) =>
        (Clock.Scale < Frozen || loose.Velocity.LengthSquared() < Passing * Passing)
        && RagdollController.Ins?.Owns(loose.Object) != true && !(followed is not null && loose.Object.IsBelow(followed.Object));

    /// <summary>He lies right before it, and one looks at him from the open side: else whoever lies at a wall would be hidden from everywhere, and seen from above.</summary>
    static bool LeansOn(in RayHit hit, Vector3 from, Vector3 way) =>
        hit.Normal == default && Vector3.Dot(way, hit.Collider.ClosestPoint(from) - from) < 0;

    /// <summary>How far one sees round him, 0 to 1.</summary>
    float Openness(Vector3 player, Vector3 way)
    {
        float distance = way.Length(), open = 0;
        var right = Vectors.Unit(Vector3.Cross(way, Vector3.UnitY));
        var up = Vector3.Cross(right, way / distance);
        foreach (var spot in round)
        {
            var sight = distance * (spot.X * right + spot.Y * up) - way;
            open += IsCovered(player + way, player + way + sight) ? 0
                : PhysicsWorld.Raycast(player + way, sight, out var hit, Far, triggersToo: false) && RagdollController.Ins?.Owns(hit.Object) != true ? hit.Distance / Far : 1;
        }
        return open / round.Length;
    }

    bool IsCovered(Vector3 from, Vector3 to)
    {
        foreach (var thing in drawn)
            if (EngineObject.Alive(thing) && thing.Covers(from, to))
                return true;
        return false;
    }
}
