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

    /// <summary>Metres over who lies there from which the ground is below him.</summary>
    const float Low = 0.3f;

    /// <summary>Metres below its place where a vehicle is that nobody is to see any more.</summary>
    const float Buried = 60;

    /// <summary>Degrees in which the camera shows a scene.</summary>
    const float View = 40;

    /// <summary>Degrees round a scene's middle at which there may be room for the wreck, from its own place on.</summary>
    static readonly float[] wreckSides = [0, -40, 40, -75];

    /// <summary>What a scene doesn't stand in: all but players and vehicles.</summary>
    internal static int Solid => ~Layers.Mask("Car", "Vehicle", "VehicleMovablePart", "Ragdoll0", "Ragdoll1");

    Vector3 Beside(Vector3 place) => place + new Vector3(car.itsWideVehicle ? AsideOfWide : Aside, Above, 0);

    public void PutAside()
    {
        if (car.happyEndingObject.OrNull() is not { } scene)
            return;
        scene.SetParent(null);
        scene.SetActive(false);
    }

    public void Show(bool withFlag)
    {
        if (FinishTarget.IsDone && CameraMove.Instance is { Rider: not null })
            return;   // who has won gets up, and waves
        if (car.happyEndingObject.OrNull()?.Get<EndScenes>() is { } several)
            car.happyEndingObject = several.MakeNext();
        var scene = car.happyEndingObject.OrNull();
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

    /// <summary>Where nothing would be seen of it, between walls or behind a drift, he stays himself.</summary>
    void Play(SceneObject scene, Vector3 place)
    {
        if (LevelGround.Near(place, Solid) is not { IsSeen: true } spot)
            return;
        car.ragdollController.OrNull()?.ragdollObject.OrNull()?.SetActive(false);
        Begin(scene, spot);
    }

    static void Begin(SceneObject scene, LevelGround.Spot spot)
    {
        scene.Transform.Place(spot.Place, Angles.ToTurn(0, spot.Turn, 0));
        scene.SetActive(true);
        CameraMove.Instance?.Portray(scene.Transform);
        CameraMove.Instance?.ForceCameraFOV(View, true, 0.15f);
        var animation = scene.Get<ClipPlayer>();
        animation?.Play("Start");
        animation?.Queue("Anim");
    }

    /// <summary>Riders of the lighter kind lie about anywhere: the scene takes their place where there is room, with their vehicle in it. Else they stay.</summary>
    void TakePlaces(SceneObject scene, RagdollSimpleController rider)
    {
        if (!FindGround(rider.mainRigid!.Transform.Position + Low * Vector3.UnitY, Solid, out var below) || LevelGround.Near(below.Point, Solid) is not { } spot)
            return;
        rider.Object.SetActive(false);
        foreach (var friend in Find.All<RagdollVerySimpleController>())
            friend.Object.SetActive(false);
        Begin(scene, spot);
        if (scene.Get<Ending>() is not { } ending)
            return;
        if (ending.wreckPlace.OrNull() is { } wreck)
            PutWreck(spot.Place, wreck);
        else if (ending.showsParts)
            Bury();
    }

    /// <summary>Behind them, or beside them where something stands there; else nowhere: where it lies it may hide them.</summary>
    void PutWreck(Vector3 place, Transform wreck)
    {
        foreach (float side in wreckSides)
        {
            var turn = Angles.ToTurn(0, side, 0);
            var way = Vector3.Transform(wreck.Position - place, turn);
            if (!LevelGround.IsClear(place, way, Solid) || !LevelGround.IsFree(place + way.WithY(0), Solid))
                continue;
            LayWreck(place + way, turn * wreck.Rotation);
            return;
        }
        Bury();
    }

    void Bury() => LayWreck(car.trans.Position - Buried * Vector3.UnitY, car.trans.Rotation);

    void LayWreck(Vector3 place, Quaternion turn)
    {
        car.rigid!.IsKinematic = true;
        foreach (var collider in car.Object.AllInChildren<Collider>())
            collider.Enabled = false;   // the run is over: what it touches there pays nothing
        car.trans.Place(place, turn);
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
