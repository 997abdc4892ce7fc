using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The end of a run: the player from near, the goal behind him, and above the result once that is there.</summary>
public sealed partial class CameraMove
{
    /// <summary>At the end the player's face is seen, if it can be with the goal behind him, and the camera sways by so many degrees; with 0 it circles him.</summary>
    public float finishSway;

    /// <summary>Degrees by which it looks further down while the result covers the lower part of the picture: the player rises above that.</summary>
    public float resultTilt;

    /// <summary>Heroes who have no vehicle are shown like this too; else the camera circles them.</summary>
    public bool portraysHero;

    /// <summary>Radians a second of the sway, and the share of the tilt that is done in a real second.</summary>
    const float SwayRate = 0.5f, TiltRate = 6;

    /// <summary>Degrees between the sides that it compares; what the goal behind him is worth beside his face, and the side on which it is; and the
    /// share of the way to a better one that it goes in a real second.</summary>
    const int SideStep = 20;
    const float GoalWorth = 0.2f, StayWorth = 0.2f, SideRate = 2;

    /// <summary>Degrees by which the eye rises over who lies on his back: from the side one would see his ear.</summary>
    const float OverFace = 30;

    /// <summary>Metres within which two places are one.</summary>
    const float NearPlaces = 2;

    /// <summary>Metres to a goal, or to a wall before it, that fills the whole picture: then the camera looks past it.</summary>
    const float AtGoal = 8, AtWall = 5;

    /// <summary>Metres and degrees with which two figures are between title and panel, seen through the narrow view that scenes have.</summary>
    const float SceneDistance = 9.5f, SceneTilt = 12.8f;

    /// <summary>Degrees by which it sways before them: they look back along the track.</summary>
    const float SceneSway = 8;

    float swayTime, portraitSide, portraitLift, tilt;
    Transform? head;

    /// <summary>Halfway to his head, as he may lie or sit; who sinks stays in the picture's middle with the surface.</summary>
    Vector3 PlaceAtFinish()
    {
        head ??= Faces.HeadOf(target!);
        var at = Ease.Mix(target!.Position, (head.OrNull() ?? target).Position, 0.5f);
        return AboveSurface(at);
    }

    /// <summary>Two figures that it shows at the end in the player's place.</summary>
    public Transform? Scene { get; private set; }

    /// <summary>From now on it shows that scene, above the result.</summary>
    public void Portray(Transform scene)
    {
        target = head = Scene = scene;
        (separateFinishTargetDelta, resultTilt) = (SceneDistance * Vector3.UnitY, SceneTilt);
    }

    void MoveRoundPlayer()
    {
        if (Scene is not null)
        {
            swayTime += Clock.UnscaledDelta;
            currentRotationEuler.Y += SceneSway * MathF.Sin(swayTime * SwayRate);
            return;
        }
        if (finishSway > 0 && isEndPosAvailable)
            SwayBeforeGoal();
        else
            CircleFinish();
    }

    void SwayBeforeGoal()
    {
        float best = BestSide(), lift = OverFace * Math.Clamp(2 * Vector3.Transform(Vector3.UnitZ, head!.Rotation).Y - 0.4f, 0, 1);
        float share = swayTime == 0 ? 1 : MathF.Min(SideRate * Clock.UnscaledDelta, 1);
        portraitSide += Angles.Between(portraitSide, best) * share;
        portraitLift += (lift - portraitLift) * share;
        currentRotationEuler.X += portraitLift;
        swayTime += Clock.UnscaledDelta;
        currentRotationEuler.Y += portraitSide + finishSway / 2 * MathF.Sin(swayTime * SwayRate);
    }

    /// <summary>His face first, the goal second.</summary>
    float BestSide()
    {
        float toGoal = Heading(currentTargetPosition, endPos), goalWorth = SeesGoal() ? GoalWorth : -GoalWorth, best = toGoal, most = float.NegativeInfinity;
        for (int side = 0; side < 360; side += SideStep)
        {
            float worth = Faces.Shown(head!, side) + goalWorth * MathF.Cos(float.DegreesToRadians(side - toGoal))
                + (swayTime == 0 ? 0 : StayWorth * MathF.Cos(float.DegreesToRadians(side - portraitSide)));
            if (worth > most)
                (best, most) = (side, worth);
        }
        return best;
    }

    bool SeesGoal()
    {
        var way = (endPos - currentTargetPosition).WithY(0);
        return way.Length() > AtGoal
            && !(PhysicsWorld.Raycast(currentTargetPosition + Vector3.UnitY, way, out var hit, AtWall, triggersToo: false) && hit.Body is null);
    }

    /// <summary>The camera stays where it is, and only tilts.</summary>
    void LookBelowPlayer(ref Vector3 offset)
    {
        float wanted = resultTilt * targetFieldOfView / Cut.NearView;   // a wide view needs more, for him to be as high in the picture
        float step = Ease.Mix(tilt, wanted, TiltRate * Clock.UnscaledDelta) - tilt;
        tilt += step;
        Transform.Rotation *= Angles.ToTurn(step, 0, 0);
        camTrans.LocalPosition = Vector3.Transform(camTrans.LocalPosition, Angles.ToTurn(-step, 0, 0));
        currentRotationEuler.X += tilt;
        offset = Vector3.Transform(offset, Angles.ToTurn(-tilt, 0, 0));
    }

    /// <summary>The yaw of the way from one place to another; 0 if they are as good as the same.</summary>
    internal static float Heading(Vector3 from, Vector3 to)
    {
        var way = (to - from).WithY(0);
        return way.Length() < NearPlaces ? 0 : float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }
}
