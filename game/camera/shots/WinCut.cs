using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The win: from the hit of the goal to the result the camera cuts from shot to shot, and the game nearly stands still at first.</summary>
public sealed class WinCut : Cut
{
    /// <summary>The shots, in the order of their times. Without any a win is shown as any other landing.</summary>
    public WinShot[] shots = [];

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve timeScale = Curve.Linear();

    /// <summary>Degrees by which the camera circles in a real second; round the player towards his face.</summary>
    public float orbitSpeed = 8;

    /// <summary>Appears behind the player with the last shot.</summary>
    public SceneObject? rays;

    /// <summary>What a vehicle adds to the distance, also with the driver in it: so many times the way from the player to its rear.</summary>
    const float VehicleDistance = 2;

    /// <summary>Real seconds in which a shot comes near, and what is left of the distance to a vehicle at a goal that swallows it: the camera stays out of that.</summary>
    const float ComingNear = 0.6f, DistanceFromMouth = 2.2f;

    /// <summary>Metres before the exit of such a goal from which on it goes along with what comes out.</summary>
    const float BeforeExit = 4;

    /// <summary>Real seconds for which a shot goes on while walls hide the player from the next one.</summary>
    const float Patience = 0.8f;

    /// <summary>Metres from the hit at which a driver has nothing to do with it any more: then his vehicle is the winner.</summary>
    internal const float LeftBehind = 30;

    internal MouthCut Mouth = null!;
    Transform? hitter, winner;
    Vector3 hitPlace, goal, turn, turnBefore;
    double start, shotStart;
    float distance, distanceBefore, orbit, glide;
    int number;
    bool waits;

    /// <summary>How often it has cut to another shot: by that the winner knows that nobody sees him strike another pose.</summary>
    public int Cuts { get; private set; }

    /// <summary>The middle of the goal, and where he comes out of it.</summary>
    public Vector3 Goal => goal;
    public Vector3 WayOut => Mouth.Exit?.Position ?? hitPlace;

    /// <param name="by">The player, or what of him hit.</param>
    /// <param name="goalPlace">The middle of what he hit.</param>
    public void Begin(Transform by, Vector3 goalPlace)
    {
        waits = Rig.IsGlimpse && Rig.Moment is null;
        (IsOn, hitter) = (true, by);
        (hitPlace, goal) = (hitter.Position, goalPlace);
        winner = hitter == Rig.targetRigid.OrNull()?.Transform && Vector3.Distance(Rig.target!.Position, hitPlace) > LeftBehind ? hitter : Rig.target;
        start = Clock.RealTime;
        if (!waits)
            CutTo();
    }

    void CutTo()
    {
        waits = false;
        Rig.LookFromNear();
        BeginShot(0);
    }

    /// <summary>Begins the shots anew as he comes out, all of them from ahead: from behind, the goal would hide him.</summary>
    public void ShowComingOut()
    {
        start = Clock.RealTime;
        BeginShot(0);
    }

    /// <summary>
    /// Who hit the goal, and then the player; but what comes out of a goal that swallows is worth more than who looks on, until the last shot.
    /// </summary>
    Transform Shown => shots[number].ofPlayer && (Mouth.Exit is null || number == shots.Length - 1) ? winner! : hitter!;

    /// <summary>As long as he is within such a goal, the camera waits at its exit.</summary>
    Vector3 ShownPlace
    {
        get
        {
            var at = Shown.Position;
            if (Mouth.Exit is not { } exit)
                return Rig.AboveSurface(at);
            if (!shots[number].ofPlayer)
                at = hitPlace;
            else if (Shown == hitter && Vector3.Dot(at - exit.Position, Mouth.ExitWay) < -MouthCut.OutBeforeExit)
                at = Vectors.Towards(exit.Position, at, BeforeExit).WithY(at.Y);   // the rollers throw him up
            return Rig.AboveSurface(at);
        }
    }

    /// <summary>He was put on his feet after the camera had looked at him: it goes along in the same picture.</summary>
    internal void Rise(Transform who, float metres)
    {
        if (Shown == who)
            Rig.Transform.Position += metres * Vector3.UnitY;
    }

    void BeginShot(int next)
    {
        var shot = shots[next];
        var shownBefore = Shown;
        (number, shotStart) = (next, Clock.RealTime);
        rays.OrNull()?.SetActive(next == shots.Length - 1);
        Rig.Get<ClearSight>()?.HitBy = Shown == Rig.target ? null : Shown.Object;
        (turnBefore, distanceBefore) = (Rig.PresentTurn, distance);
        (turn, orbit) = (shot.turn, orbitSpeed);
        if (shot.ofPlayer)
        {
            turn.Y += CameraMove.Heading(hitPlace, ShownPlace);
            orbit *= Faces.WayTo(Rig.target!, turn.Y);
        }
        distance = DistanceOf(shot, Shown);
        glide = Shown == shownBefore ? shot.glide : 0;
        if (glide > 0)
        {
            turnBefore.Y = turn.Y + Angles.Between(turn.Y, turnBefore.Y);   // the short way round him
            return;
        }
        Cuts++;
        Rig.Vantage.Cut(ShotOf(ShownPlace, turn, distance));
        Rig.CutSight();
        Rig.IsLightDue = shot.ofPlayer;
    }

    float DistanceOf(WinShot shot, Transform shown) => shot.distance + (Rig.IsOut && shown == Rig.target ? 0 : VehicleDistance * Rig.ReachBack);

    /// <summary>It is time for the next shot, and no barn is round him.</summary>
    bool IsNextDue(float since)
    {
        if (number + 1 >= shots.Length || shots[number + 1] is not { } next || since < next.from)
            return false;
        if (since >= next.from + Patience || !next.ofPlayer || Mouth.Exit is not null)
            return true;
        var player = Rig.AboveSurface(winner!.Position);
        var turned = next.turn with { Y = next.turn.Y + CameraMove.Heading(hitPlace, player) };
        return Rig.Vantage.Sees(ShotOf(player, turned, DistanceOf(next, winner)));
    }

    /// <summary>He turns to us anyway: so any side is better than one from above.</summary>
    Vantage.Shot ShotOf(Vector3 place, Vector3 turned, float away) =>
        Rig.ShotOf(place, turned, away * Vector3.UnitY) with { Aside = 0.5f, Cuts = true };

    /// <summary>In each frame of the win: the game nearly stands still at first.</summary>
    internal void KeepTime()
    {
        if (GameManager.inGameplay)
            Clock.Scale = timeScale.At(Clock.RealSince(start));
    }

    public override bool Frame()
    {
        KeepTime();
        if (waits && Rig.IsGlimpse)
            return false;
        if (waits)
            CutTo();
        float since = Clock.RealSince(start);
        while (IsNextDue(since))
            BeginShot(number + 1);
        var shot = shots[number];
        since = Clock.RealSince(shotStart);
        var at = ShownPlace;
        float share = glide > 0 ? Ease.Smooth(0, 1, since / glide) : 1;
        float away = Ease.Mix(distanceBefore, distance, share);
        var present = Ease.Mix(turnBefore, turn, share);
        present.Y += orbit * since;
        Rig.PresentTurn = present;
        float nearest = Mouth.Exit is null || shot.ofPlayer || Shown == Rig.target ? 1 : DistanceFromMouth;
        var aside = Rig.Vantage.Seek(ShotOf(at, present, away));
        Rig.Show(at + shot.above * Vector3.UnitY, present + aside, Ease.Smooth(shot.farAtFirst, nearest, since / ComingNear) * away * Vector3.UnitY);
        return true;
    }
}
