using Hurtle.Ragdolls;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>The end of a run: the player from near, the goal behind him, and above the result once that is there.</summary>
public sealed partial class CameraMove
{
    /// <summary>At the end the player's face is seen, if it can be with the goal behind him, and the camera sways by so many degrees; with 0 it circles him.</summary>
    public float finishSway;

    /// <summary>Degrees by which it looks further down where the result covers the lower part of the picture: the player rises above that.</summary>
    public float resultTilt;

    /// <summary>The end is shown like this for heroes without a vehicle too; else the camera circles them.</summary>
    public bool portraysHero;

    /// <summary>The share of the tilt that is done in a real second.</summary>
    const float TiltRate = 6;

    /// <summary>Metres within which two places are one.</summary>
    const float NearPlaces = 2;

    /// <summary>Metres and degrees with which two figures are between title and panel, seen through the narrow view that scenes have; and metres where the panel is beside them.</summary>
    const float SceneDistance = 10, SceneTilt = 10.3f, SceneDistanceInPlace = 6.5f;

    /// <summary>Metres that one sees over the ground above a result; how many times as far back it goes for more; and the degrees by which he is lower then, for each time.</summary>
    const float Strip = 0.75f, MostBack = 1.2f, Lowered = 3;

    /// <summary>Degrees up to which it turns rather than cuts.</summary>
    const float SameView = 30;

    /// <summary>Degrees by which it sways before a scene to either side: its figures look to one.</summary>
    const float SceneSway = 8;

    /// <summary>What the goal behind him is worth beside his face; and metres to it, or to a wall before it, within which it fills the whole picture: then the camera looks past it.</summary>
    const float GoalWorth = 0.2f, AtGoal = 8, AtWall = 5;

    readonly Portrait portrait = new();

    /// <summary>Two figures that it shows at the end in the player's place.</summary>
    public Transform? Scene => portrait.Scene;

    /// <summary>Who or what has come to the player at the end, and is to be seen with him.</summary>
    internal List<SceneObject> Company { get; } = [];

    /// <summary>Whom a place of its own shows at the end, while this rests: as large as there is room for above the result.</summary>
    internal SceneObject? Portrayed { get; set; }

    /// <summary>Cuts to that scene, which it shows from now on, above the result.</summary>
    public void Portray(Transform scene)
    {
        boneBreak.End();
        crash.End();
        thrown.End();
        target = scene;
        portrait.Show(scene);
        (separateFinishTargetDelta, resultTilt) = ((Canvas.HasRoomBeside ? SceneDistanceInPlace : SceneDistance) * Vector3.UnitY, SceneTilt);
        CutToView();
    }

    /// <summary>He lies still, and somebody comes to him: from now on it stays on the side from which he is seen best. If that is elsewhere it cuts there.</summary>
    public void StayWithFace()
    {
        if (!ShowsFace || cameraState != State.finish)
            return;
        portrait.Stays = true;
        if (Vantage.LookAgain(ShotOfEnd(camTrans.LocalPosition)) > SameView || Angles.Between(Transform.Rotation, targetRotation) > SameView)
            CutToView();
    }

    /// <summary>Goes back so far that one sees so many metres over the ground, between the title and the result below him; beside him the result leaves room enough.</summary>
    /// <returns>The share of them for which there is room then.</returns>
    public float MakeRoom(float metres)
    {
        if (Canvas.HasRoomBeside || resultTilt == 0)
            return 1;
        float back = Math.Clamp(metres / Strip, 1, MostBack);
        separateFinishTargetDelta *= back;
        resultTilt -= (back - 1) * Lowered;
        return MathF.Min(Strip * back / metres, 1);
    }

    bool ShowsFace => Scene is null && finishSway > 0 && way.End is not null && Alive(portrait.Head);

    /// <summary>It looks at him, and at the goal behind him; or at the scene, as that is turned.</summary>
    Vector3 SwayRoundPlayer()
    {
        if (Scene is null && !ShowsFace)
        {
            CircleFinish();
            return default;
        }
        currentRotationEuler.Y += Scene is { } scene ? scene.Euler.Y : Heading(currentTargetPosition, way.End!.Value);
        return new(0, portrait.Sway(Scene is null ? finishSway / 2 : SceneSway), 0);
    }

    Vantage.Shot ShotOfEnd(Vector3 offset)
    {
        var shot = ShotOf(currentTargetPosition, currentRotationEuler, offset) with { Head = portrait.Head.OrNull() };
        return ShowsFace ? shot with { Face = 1, Open = 0.4f, Up = 0.17f, Loose = 1, Aside = Sees(way.End!.Value) ? GoalWorth : -GoalWorth, Stays = portrait.Stays, Sway = finishSway / 2 } : shot;
    }

    /// <summary>Neither the goal nor a wall before it would fill the whole picture behind him.</summary>
    bool Sees(Vector3 goal)
    {
        var way = (goal - currentTargetPosition).WithY(0);
        return way.Length() > AtGoal
            && !(PhysicsWorld.Raycast(currentTargetPosition + Vector3.UnitY, way, out var hit, AtWall, triggersToo: false) && hit.Body is null);
    }

    /// <summary>The camera stays where it is, and only tilts.</summary>
    void LookBelowPlayer(ref Vector3 offset)
    {
        float wanted = Canvas.HasRoomBeside ? 0 : resultTilt * targetFieldOfView / Cut.NearView;   // a wide view needs more, for him to be as high in the picture
        float step = portrait.TiltTowards(wanted, ShareOfWay(TiltRate * Clock.UnscaledDelta));
        Transform.Rotation *= Angles.ToTurn(step, 0, 0);
        camTrans.LocalPosition = Vector3.Transform(camTrans.LocalPosition, Angles.ToTurn(-step, 0, 0));
        currentRotationEuler.X += portrait.Tilt;
        offset = Vector3.Transform(offset, Angles.ToTurn(-portrait.Tilt, 0, 0));
    }

    /// <summary>The yaw of the way from one place to another; 0 if they are as good as the same.</summary>
    internal static float Heading(Vector3 from, Vector3 to)
    {
        var way = (to - from).WithY(0);
        return way.Length() < NearPlaces ? 0 : float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
    }
}

/// <summary>Whom the end of a run shows: how the camera goes along with him, sways and tilts.</summary>
sealed class Portrait
{
    /// <summary>Radians a second of the sway.</summary>
    const float SwayRate = 0.5f;

    /// <summary>Metres up to a scene's middle: where the result is below it, the tilt raises it.</summary>
    const float SceneMiddle = 0.75f;

    /// <summary>The share of the way that it goes along in a second once somebody has come to him, along the ground and up: how he jumps then is to be seen.</summary>
    const float AlongRate = 4, UpRate = 0.8f;

    /// <summary>Metres below or above the picture's middle from which on he has slipped off what he lay on, or rides up moving stairs: then it follows him as fast as along.</summary>
    const float Away = 0.6f;

    /// <summary>Metres by which he is ahead of it at most: who is thrown on would leave the picture.</summary>
    const float Farthest = 1;

    Vector3 middle;
    float swayTime;

    public Transform? Scene { get; private set; }
    public Transform? Head { get; private set; }
    public float Tilt { get; private set; }

    /// <summary>Somebody has come to him.</summary>
    public bool Stays { get; set; }

    public void Show(Transform scene) => Head = Scene = scene;

    /// <summary>Halfway to his head, as he may lie or sit.</summary>
    public Vector3 MiddleOf(Transform player)
    {
        if (Scene.OrNull() is { } scene)
            return scene.Position + (Canvas.HasRoomBeside ? SceneMiddle : 0) * Vector3.UnitY;
        Head ??= Faces.HeadOf(player);
        var now = Ease.Mix(player.Position, (Head.OrNull() ?? player).Position, 0.5f);
        if (!Stays)
            return middle = now;
        float upRate = MathF.Abs(now.Y - middle.Y) > Away ? AlongRate : UpRate;
        middle = Ease.Mix(middle, now, AlongRate * Clock.UnscaledDelta).WithY(Ease.Mix(middle.Y, now.Y, upRate * Clock.UnscaledDelta));
        return middle = Vectors.Towards(now, middle, Farthest);
    }

    /// <returns>Degrees, up to so many to either side.</returns>
    public float Sway(float most) => most * MathF.Sin((swayTime += Clock.UnscaledDelta) * SwayRate);

    /// <returns>By how much it tilts further in this frame.</returns>
    public float TiltTowards(float wanted, float share)
    {
        float step = Ease.Mix(Tilt, wanted, share) - Tilt;
        Tilt += step;
        return step;
    }
}
