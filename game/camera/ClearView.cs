using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// After the landing the camera is low and near, where walls and wrecks stand about. This finds the turn round the player and over him from
/// which nothing hides him.
/// </summary>
sealed class ClearView
{
    /// <summary>Degrees that it tries: for each step up, all those round him.</summary>
    static readonly float[] lifts = [0, 8, 16, 26, 38, 52], sides = [0, 25, -25, 50, -50];

    /// <summary>Who has won turns to the camera wherever it is: so any side is better than one from above.</summary>
    static readonly float[] allSides = [.. sides, 85, -85, 120, -120];

    /// <summary>Degrees up to which it rises for things that lie about. They become see-through as well, walls and ground don't.</summary>
    const float LiftForLooseThings = 16;

    /// <summary>Degrees up to which it rises before it goes round those who have just turned their faces to it.</summary>
    const float LiftBeforeFaces = 26;

    /// <summary>Real seconds between two looks, and for which a clear view is kept though a better one may have come up.</summary>
    const float LookInterval = 0.15f, KeptFor = 1.5f;

    /// <summary>The share of the way to the clear view that it goes in a real second: when he is hidden, and when another view is only better.</summary>
    const float TurnRate = 2.5f, CalmTurnRate = 0.8f;

    /// <summary>Metres that the line of sight needs round it, and from the player's middle, his vehicle's and his head up to where it ends: he may lie on the ground, and it may stand on a slope.</summary>
    const float SightRadius = 0.3f, AboveGround = 0.6f, AboveWheels = 1.2f, AboveHead = 0.35f;

    /// <summary>m/s above which a thing is about to be out of the way again.</summary>
    const float Passing = 2;

    /// <summary>Metres from the eye within which anything fills the picture, and counts as in the way; and within which it is round the eye, however fast it passes.</summary>
    const float AtEye = 0.8f, RoundEye = 0.1f;

    readonly List<RayHit> inSight = [];
    Vector3 goal, turn;
    double nextLook, keepsUntil;
    float turnRate;

    /// <summary>How the camera would show the player without it.</summary>
    /// <param name="Turn">Of the rig, in degrees.</param>
    /// <param name="Offset">From the rig to the camera, along the rig's own axes.</param>
    /// <param name="Body">What the camera follows: it hides nobody.</param>
    /// <param name="Head">Where his face has to be seen, too.</param>
    /// <param name="OfWinner">He turns to the camera; and the moment is short: rather than easing past a wall it cuts to the clear view.</param>
    /// <param name="OfFaces">They look at it as it is: it rather rises a little than that one would see their backs until they have turned.</param>
    public readonly record struct Shot(Vector3 Player, Vector3 Turn, Vector3 Offset, Body? Body, Vector3? Head = null, bool OfWinner = false, bool OfFaces = false);

    /// <summary>Degrees for the rig on top of its own turn. To be asked in each frame.</summary>
    public Vector3 Seek(in Shot shot)
    {
        if (Clock.RealTime >= nextLook)
        {
            nextLook = Clock.RealTime + LookInterval;
            bool isHidden = !IsClear(shot, goal, looseToo: false);
            if (isHidden || Clock.RealTime >= keepsUntil)
                (goal, keepsUntil, turnRate) = (Find(shot), Clock.RealTime + KeptFor, isHidden ? TurnRate : CalmTurnRate);
            if (isHidden && shot.OfWinner)
                turn = goal;
        }
        return turn = Ease.Mix(turn, goal, turnRate * Clock.UnscaledDelta);
    }

    /// <summary>The camera jumps to that shot: there it begins with the clear view.</summary>
    public void Cut(in Shot shot) => (goal, keepsUntil) = (turn = Find(shot), Clock.RealTime + KeptFor);

    /// <summary>From some side one would see him.</summary>
    public bool Sees(in Shot shot) => IsClear(shot, Find(shot), looseToo: false);

    Vector3 Find(in Shot shot)
    {
        if (shot.OfFaces)
            foreach (bool looseToo in (ReadOnlySpan<bool>)[true, false])
                foreach (float lift in lifts)
                    foreach (float side in sides)
                        if (lift <= (looseToo ? LiftForLooseThings : LiftBeforeFaces) && IsClear(shot, new Vector3(lift, side, 0), looseToo))
                            return new Vector3(lift, side, 0);
        foreach (bool looseToo in (ReadOnlySpan<bool>)[true, false])
            foreach (float lift in lifts)
                foreach (float side in shot.OfWinner ? allSides : sides)
                    if ((!looseToo || lift <= LiftForLooseThings) && IsClear(shot, new Vector3(lift, side, 0), looseToo))
                        return new Vector3(lift, side, 0);
        foreach (float lift in lifts)   // rather from an odd side than not at all
            foreach (float side in allSides)
                if (MathF.Abs(side) > sides[^2] && IsClear(shot, new Vector3(lift, side, 0), looseToo: false))
                    return new Vector3(lift, side, 0);
        return new Vector3(lifts[^1], 0, 0);
    }

    bool IsClear(in Shot shot, Vector3 more, bool looseToo)
    {
        var eye = shot.Player + Vector3.Transform(shot.Offset, Angles.ToTurn(shot.Turn + more));
        return IsClear(eye, shot.Player + new Vector3(0, shot.Body is null ? AboveGround : AboveWheels, 0), shot.Body, looseToo)
            && (shot.Head is not { } head || IsClear(eye, head + new Vector3(0, AboveHead, 0), shot.Body, looseToo));
    }

    bool IsClear(Vector3 eye, Vector3 from, Body? followed, bool looseToo)
    {
        var way = eye - from;
        inSight.Clear();
        PhysicsWorld.SphereCastAll(from, SightRadius, way, inSight, way.Length(), triggersToo: false);
        foreach (var hit in inSight)
        {
            if (hit.Body is not { } body)
            {
                if (LeansOn(hit, from, way))
                    continue;
                return false;
            }
            float fromEye = Vector3.Distance(hit.Collider.ClosestPoint(eye), eye);
            if ((fromEye < RoundEye || (looseToo || fromEye < AtEye) && body.Velocity.LengthSquared() < Passing * Passing)
                && body != followed && RagdollController.Ins?.Owns(body.Object) != true)
                return false;
        }
        return true;
    }

    /// <summary>He lies right before it, and one looks at him from the open side: else whoever lies at a wall would be hidden from everywhere, and seen from above.</summary>
    static bool LeansOn(in RayHit hit, Vector3 from, Vector3 way) =>
        hit.Normal == default && Vector3.Dot(way, hit.Collider.ClosestPoint(from) - from) < 0;
}
