using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>What waits where the run ended at a finish: a flag, or a scene that the vehicle brought along.</summary>
sealed class EndScene(RearWheelDrive car)
{
    /// <summary>Metres beside the vehicle where its place is looked for, and over it.</summary>
    const float Aside = 3.5f, AsideOfWide = 5.5f, Above = 10;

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
    static bool FindGround(Vector3 from, int layers, out RayHit ground)
    {
        var hits = new List<RayHit>();
        PhysicsWorld.RaycastAll(from, -Vector3.UnitY, hits, float.PositiveInfinity, layers);
        ground = hits.Find(hit => !hit.Collider.IsTrigger || hit.Object.Get<TriggerReset>() is not null);
        return ground.Collider is { IsTrigger: false };
    }

    void Play(SceneObject scene, Vector3 place)
    {
        car.ragdollController.OrNull()?.ragdollObject.OrNull()?.SetActive(false);
        scene.Transform.Position = place;
        scene.SetActive(true);
        CameraMove.Instance?.ForceCameraFOV(40, true, 0.15f);
        happyEndingAnimation.OrNull()?.Play("Start");
        happyEndingAnimation.OrNull()?.Queue("Anim");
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
