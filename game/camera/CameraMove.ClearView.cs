using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// After the landing the camera is low and near, where walls and wrecks stand about. It goes round the player and over him until nothing
/// hides him. It comes close while the game nearly stands still for a break.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>After the landing and at the end it looks for a clear view, in place of giving way to whatever the rig touches.</summary>
    public bool seeksClearView;

    /// <summary>The part of its distance that is left in slow motion after the landing.</summary>
    public float slowMotionCloseness = 1;

    /// <summary>At the end it goes along if the player drifts or slides on, at the height where he came to rest.</summary>
    public bool driftsAlong;

    /// <summary>Degrees that it tries: for each step up, all those round him.</summary>
    static readonly float[] lifts = [0, 8, 16, 26, 38, 52], sides = [0, 25, -25, 50, -50];

    /// <summary>Degrees up to which it rises for things that lie about. They become see-through as well, walls and ground don't.</summary>
    const float LiftForLooseThings = 16;

    /// <summary>Real seconds between two looks, and for which a clear view is kept though a better one may have come up.</summary>
    const float LookInterval = 0.15f, KeptFor = 1.5f;

    /// <summary>The share of the way to the clear view that it goes in a real second, and to another distance.</summary>
    const float TurnRate = 2.5f, DistanceRate = 5;

    /// <summary>Metres that the line of sight needs round it, and from the player's middle up to where it ends: he may lie on the ground.</summary>
    const float SightRadius = 0.3f, AboveGround = 0.6f;

    /// <summary>Below this time scale a break is on show.</summary>
    const float SlowMotion = 0.5f;

    /// <summary>m/s above which a thing is about to be out of the way again.</summary>
    const float Passing = 2;

    readonly List<RayHit> inSight = [];
    Vector3 clearTurn, currentClearTurn;
    float nextLook, keepsViewUntil;

    /// <summary>What the rig's turn gets on top, so that the player is seen.</summary>
    Vector3 TurnForClearView(Vector3 player, Vector3 offset)
    {
        if (!seeksClearView)
            return triggerRotateAdd;
        if (Clock.Real >= nextLook)
        {
            nextLook = Clock.Real + LookInterval;
            if (Clock.Real >= keepsViewUntil || !IsClear(player, offset, clearTurn, looseToo: false))
                (clearTurn, keepsViewUntil) = (FindClearTurn(player, offset), Clock.Real + KeptFor);
        }
        return currentClearTurn = Ease.Mix(currentClearTurn, clearTurn, TurnRate * Clock.UnscaledDelta);
    }

    Vector3 FindClearTurn(Vector3 player, Vector3 offset)
    {
        foreach (bool looseToo in (ReadOnlySpan<bool>)[true, false])
            foreach (float lift in lifts)
                foreach (float side in sides)
                    if ((!looseToo || lift <= LiftForLooseThings) && IsClear(player, offset, new Vector3(lift, side, 0), looseToo))
                        return new Vector3(lift, side, 0);
        return new Vector3(lifts[^1], 0, 0);
    }

    bool IsClear(Vector3 player, Vector3 offset, Vector3 turn, bool looseToo)
    {
        var eye = player + Vector3.Transform(offset, Angles.ToTurn(currentRotationEuler + turn));
        player.Y += AboveGround;
        var way = eye - player;
        inSight.Clear();
        PhysicsWorld.SphereCastAll(player, SightRadius, way, inSight, way.Length(), triggersToo: false);
        foreach (var hit in inSight)
            if (hit.Body is not { } body || looseToo && body.Velocity.LengthSquared() < Passing * Passing && !IsPlayer(body))
                return false;
        return true;
    }

    bool IsPlayer(Body body) => body == targetRigid || IsDriver(body.Object);

    /// <summary>In real time, on top of the way back to the usual distance.</summary>
    void ChangeDistance(Vector3 offset)
    {
        if (Clock.Scale < SlowMotion)
            ShiftCamera(offset * slowMotionCloseness, DistanceRate * Clock.UnscaledDelta);
    }
}
