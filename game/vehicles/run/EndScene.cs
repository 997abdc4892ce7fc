using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>What waits where the run ended at a finish: a flag, or a scene that the vehicle brought along.</summary>
sealed class EndScene(RearWheelDrive car)
{
    /// <summary>Metres beside the vehicle where its place is looked for, and over it.</summary>
    const float Aside = 3.5f, AsideOfWide = 5.5f, Above = 10;

    /// <summary>Degrees in which the camera shows a scene.</summary>
    const float View = 40;

    /// <summary>Degrees round a scene's middle at which there may be room for the wreck, from its own place on.</summary>
    static readonly float[] wreckSides = [0, -40, 40, -75];

    /// <summary>What a scene doesn't stand in: all but players and vehicles.</summary>
    readonly int solid = ~Layers.Mask("Car", "Vehicle", "VehicleMovablePart", "Ragdoll0", "Ragdoll1");

    ClipPlayer? happyEndingAnimation;

    Vector3 Beside(Vector3 place) => place + new Vector3(car.itsWideVehicle ? AsideOfWide : Aside, Above, 0);

    public void PutAside()
    {
        if (car.happyEndingObject.OrNull() is not { } scene)
            return;
        scene.SetParent(null);
        happyEndingAnimation = scene.Get<ClipPlayer>();
        scene.SetActive(false);
    }

    public void Show(bool withFlag)
    {
        var scene = car.happyEndingObject.OrNull();
        if (FinishTarget.IsDone && CameraMove.Instance is { Rider: not null })
            return;   // who has won gets up, and waves
        if (scene is not null && CameraMove.Instance is { Rider: { mainRigid: not null } rider })
        {
            TakePlaces(scene, rider);
            return;
        }
        int layers = scene is not null && GameRules.Now.LooksThroughVehicle ? ~Layers.Mask("Car") : PhysicsWorld.AllLayers;
        if (!FindGround(scene is null ? Beside(car.trans.Position) : car.HeroPosition, layers, out var ground))
            return;
        if (scene is null)
        {
            if (withFlag && !GameRules.Now.HasNoFlag)
                PutFlag(ground);
            return;
        }
        Play(scene, ground.Point);
        if (withFlag && GameRules.Now.PutsFlagBesideScene && FindGround(Beside(car.HeroPosition), PhysicsWorld.AllLayers, out var beside))
            PutFlag(beside);
    }

    /// <summary>Water and lava are no ground, and what lies below them is none either. Other zones aren't there.</summary>
    internal static bool FindGround(Vector3 from, int layers, out RayHit ground)
    {
        var hits = new List<RayHit>();
        PhysicsWorld.RaycastAll(from, -Vector3.UnitY, hits, float.PositiveInfinity, layers);
        ground = hits.Find(hit => !hit.Collider.IsTrigger || hit.Object.Get<TriggerReset>() is not null);
        return ground.Collider is { IsTrigger: false };
    }

    void Play(SceneObject scene, Vector3 place)
    {
        car.ragdollController.OrNull()?.ragdollObject.OrNull()?.SetActive(false);
        Begin(scene, LevelGround.Near(place, solid) ?? place);
    }

    void Begin(SceneObject scene, Vector3 place)
    {
        scene.Transform.Position = place;
        scene.SetActive(true);
        CameraMove.Instance?.Portray(scene.Transform);
        CameraMove.Instance?.ForceCameraFOV(View, true, 0.15f);
        happyEndingAnimation.OrNull()?.Play("Start");
        happyEndingAnimation.OrNull()?.Queue("Anim");
    }

    /// <summary>Riders of the lighter kind lie about anywhere: the scene takes their place where there is room, with their vehicle in it. Else they stay.</summary>
    void TakePlaces(SceneObject scene, RagdollSimpleController rider)
    {
        if (LevelGround.Near(rider.mainRigid!.Transform.Position, solid) is not { } place)
            return;
        rider.Object.SetActive(false);
        foreach (var friend in Find.All<RagdollVerySimpleController>())
            friend.Object.SetActive(false);
        Begin(scene, place);
        if (car.wreckPlace.OrNull() is { } wreck)
            PutWreck(place, wreck);
    }

    /// <summary>Behind them, or beside them where something stands there: where it lies it may hide them.</summary>
    void PutWreck(Vector3 place, Transform wreck)
    {
        foreach (float side in wreckSides)
        {
            var turn = Angles.ToTurn(0, side, 0);
            var way = Vector3.Transform(wreck.Position - place, turn);
            if (!LevelGround.IsClear(place, way, solid))
                continue;
            car.rigid!.IsKinematic = true;
            car.trans.Place(place + way, turn * wreck.Rotation);
            return;
        }
    }

    static void PutFlag(in RayHit ground)
    {
        if (FlagMarker.Instance is not { } flag)
            return;
        if (ground.Body is { } body)
            body.Interpolation = Interpolation.Interpolate;   // it may move on, with the flag in it
        flag.Show(ground.Point, ground.Object.Transform);
    }
}
