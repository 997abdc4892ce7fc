using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The win: from the hit of the goal to the result the camera cuts from shot to shot, and the game nearly stands still at first.</summary>
public sealed partial class CameraMove
{
    /// <summary>In the order of their times. Without any a win is shown as any other landing.</summary>
    public WinShot[] winShots = [];

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve winTimeScale = Curve.Linear();

    /// <summary>Degrees by which the camera circles in a real second; round the player towards his face.</summary>
    public float winOrbitSpeed = 8;

    /// <summary>What a vehicle adds to the distance, also with the driver in it: so many times the way from the player to its rear.</summary>
    const float VehicleDistance = 2;

    /// <summary>Real seconds in which a shot comes near, and what is left of the distance at a goal that swallows: the camera stays out of it.</summary>
    const float ComingNear = 0.6f, DistanceFromJaws = 2.2f;

    /// <summary>Metres before the exit of such a goal from which on it goes along with what comes out.</summary>
    const float BeforeExit = 4;

    /// <summary>Degrees of the view in all shots from near, and metres over water and lava at which it stays, whoever sinks.</summary>
    const float NearView = 60, AboveSurface = 0.15f;

    Transform? hitter, exit;
    Vector3 hitPlace, winTurn, turnBefore;
    float winStart, surface, winDistance, distanceBefore, winOrbit, glide;
    int winShot;

    /// <summary>From the hit of the goal on.</summary>
    bool ShowsWin => hitter is not null;

    /// <summary>A goal was hit; the first time counts.</summary>
    /// <param name="by">The vehicle, a part of it, or a limb of the driver.</param>
    /// <param name="comesOutAt">Where he comes out again, if the goal swallows him.</param>
    public void ShowWin(SceneObject by, Transform? comesOutAt = null)
    {
        if (winShots.Length == 0 || ShowsWin || !Alive(target) || GameRules.Now.CameraStaysAtGoal)
            return;
        bool wentIn = insideSince > 0;
        if (comesOutAt is not null)
            WaitOutside(comesOutAt, RagdollController.Ins?.Owns(by) == true ? null : by.Transform);
        hitter = RagdollController.Ins?.Owns(by) == true ? target : by.Transform;
        exit = comesOutAt;
        hitPlace = hitter.Position;
        winStart = Clock.Real;
        FindSurface();
        RagdollSkeleton.WasSlowMotion = true;   // no broken bone is to come between
        shake = false;
        cam.fieldOfView = targetFieldOfView = NearView;
        if (wentIn && hitter == target)
        {
            inside = null;
            ShowComingOut();   // a driver wins as he comes out
        }
        else
            BeginShot(0);
        Jolt(HardestJolt);
    }

    void FindSurface() => surface = Find.First<TriggerReset>()?.Get<Collider>()?.WorldBounds.Max.Y + AboveSurface ?? float.MinValue;

    /// <summary>
    /// Who hit the goal, and then the player; but what comes out of a goal that swallows is worth more than who looks on, until the last shot.
    /// </summary>
    Transform Shown => winShots[winShot].ofPlayer && (exit is null || winShot == winShots.Length - 1) ? target! : hitter!;

    /// <summary>As long as he is within such a goal, the camera waits at its exit.</summary>
    Vector3 ShownPlace
    {
        get
        {
            var at = Shown.Position;
            if (exit is not null && !winShots[winShot].ofPlayer)
                at = hitPlace;
            else if (exit is not null && Shown == hitter && Vector3.Dot(at - exit.Position, exitWay) < -OutBeforeExit)
                at = Vectors.Towards(exit.Position, at, BeforeExit).WithY(at.Y);   // the rollers throw him up
            return at.WithY(MathF.Max(at.Y, surface));
        }
    }

    void BeginShot(int number)
    {
        var shot = winShots[number];
        var shownBefore = Shown;
        winShot = number;
        (turnBefore, distanceBefore) = (currentRotationEuler, winDistance);
        (winTurn, winOrbit) = (shot.turn, winOrbitSpeed);
        if (shot.ofPlayer)
        {
            winTurn.Y += Heading(hitPlace, ShownPlace);
            winOrbit *= WayToFace(winTurn.Y);
        }
        bool isAlone = RagdollController.Ins is { ragdollEnabled: true } driver && driver.Owns(Shown.Object);
        winDistance = shot.distance + (isAlone ? 0 : VehicleDistance * reachBack);
        glide = Shown == shownBefore ? shot.glide : 0;
        if (glide > 0)
        {
            turnBefore.Y = winTurn.Y + Angles.Between(winTurn.Y, turnBefore.Y);   // the short way round him
            return;
        }
        clearView.Cut(new(ShownPlace, winTurn, winDistance * Vector3.UnitY, targetRigid));
        Get<ClearSight>()?.Cut();
    }

    void FrameWin()
    {
        float since = Clock.Real - winStart;
        if (GameManager.inGameplay)
            Clock.Scale = winTimeScale.At(since);
        if (winShot + 1 < winShots.Length && since >= winShots[winShot + 1].from)
            BeginShot(winShot + 1);
        var shot = winShots[winShot];
        since -= shot.from;
        var at = ShownPlace;
        float share = glide > 0 ? Ease.Smooth(0, 1, since / glide) : 1;
        float distance = Ease.Mix(distanceBefore, winDistance, share);
        currentRotationEuler = Ease.Mix(turnBefore, winTurn, share);
        currentRotationEuler.Y += winOrbit * since;
        Transform.Place(at, Turned(currentRotationEuler + TurnForClearView(at, distance * Vector3.UnitY)));
        float nearest = exit is null || shot.ofPlayer ? 1 : DistanceFromJaws;
        camTrans.LocalPosition = Ease.Smooth(shot.farAtFirst, nearest, since / ComingNear) * distance * Vector3.UnitY;
    }
}
