using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// How near the camera is after the landing: nothing hides the player, a break is seen from close by, and who slides or drifts on is followed.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>After the landing and at the end the camera looks for a clear view. Without this, it gives way to whatever the rig touches.</summary>
    public bool seeksClearView;

    /// <summary>The part of its distance that is left in slow motion after the landing.</summary>
    public float slowMotionCloseness = 1;

    /// <summary>The part of its distance that is left in flight once the driver has left his vehicle: from as far as before he would be lost over the level.</summary>
    public float thrownCloseness = 1;

    /// <summary>The part of its distance that is left after the landing once the player hardly moves: what he looks like is then all there is to see.</summary>
    public float restCloseness = 1;

    /// <summary>m/s up to which that holds, and from which on it doesn't.</summary>
    const float Slow = 1.5f, Quick = 7;

    /// <summary>At the end the camera goes along if the player drifts or slides on.</summary>
    public bool driftsAlong;

    /// <summary>The share of the way to another distance that it goes in a real second.</summary>
    const float DistanceRate = 5;

    /// <summary>The share of the way to another distance in a second of game time, for who has just left his vehicle.</summary>
    const float ThrownRate = 3;

    /// <summary>Below this time scale a break is on show.</summary>
    internal const float SlowMotion = 0.5f;

    /// <summary>For all that is seen from where the rig is: also the driver as he is thrown, and the win.</summary>
    internal Vantage Vantage { get; } = new();

    /// <summary>Metres round him at the end in which things may hide him.</summary>
    const float RoundEnd = 8;

    State foundIn;

    /// <summary>What the rig's turn gets on top, so that the player is seen. A scene is made for one side: there only <see cref="ClearSight"/> helps.</summary>
    Vector3 TurnForClearView(in Vantage.Shot shot)
    {
        if (Scene is not null)
            return default;
        if (!seeksClearView)
            return triggerRotateAdd;
        if (isCut || foundIn != cameraState)
        {
            if (cameraState == State.finish)
                Vantage.LookRound(shot.Player, RoundEnd, static thing => thing.InParents<Body>() is null);
            Vantage.Cut(shot);
        }
        foundIn = cameraState;
        return Vantage.Seek(shot);
    }

    /// <summary>Metres over its wheels that have to be in sight of a vehicle, which may stand on a slope.</summary>
    internal const float AboveWheels = 1.2f;

    /// <summary>Of the player: as long as he is in his vehicle, that doesn't hide him. Left, it does as any other thing.</summary>
    internal Vantage.Shot ShotOf(Vector3 place, Vector3 turn, Vector3 offset) =>
        IsOut ? new(place, turn, offset) : new(place, turn, offset) { Followed = targetRigid, Above = AboveWheels };

    /// <summary>The player has left his vehicle, or never had one.</summary>
    internal bool IsOut => Rider.OrNull() is { physicEnabled: true } || RagdollController.Ins is { ragdollEnabled: true };

    /// <summary>The driver flies on without his vehicle.</summary>
    void FollowThrown(Vector3 offset) => ShiftCamera(targetCamTransLocalPosition = offset * thrownCloseness, ThrownRate * Clock.Delta);

    float Closeness => Ease.Mix(restCloseness, 1, ((targetRigid.OrNull()?.Velocity.Length() ?? Quick) - Slow) / (Quick - Slow));

    /// <summary>In real time, on top of the way back to the usual distance.</summary>
    void ChangeDistance(Vector3 offset)
    {
        if (Clock.Scale < SlowMotion)
            ShiftCamera(offset * slowMotionCloseness, DistanceRate * Clock.UnscaledDelta);
    }
}
