using Effects;
using Hurtle.Audio;
using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A run that ends in water: it splashes, and what fell in hardly moves any more.</summary>
static class WaterFall
{
    /// <summary>Metres over the player from which water is looked for, and how deep.</summary>
    const float Above = 5, Depth = 8;

    public static void Look(RearWheelDrive car)
    {
        var from = car.HeroPosition + new Vector3(0, Above, 0);
        if (PhysicsWorld.Raycast(from, -Vector3.UnitY, out var water, Depth, 1 << RearWheelDrive.WaterLayerValue)
            && !PhysicsWorld.Raycast(from, -Vector3.UnitY, out _, water.Distance, 1 << RearWheelDrive.DefaultLayerValue, triggersToo: false))   // what only notices him at the surface is no ground
            Splash(car, water.Point);
    }

    static void Splash(RearWheelDrive car, Vector3 place)
    {
        car.isOnWaterHit = true;
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.waterSplash);
        if (!car.IsRiderOut)   // it would hide him
            EffectMaker.Instance?.Show(EffectTypeEnum.WaterSplash, place);
        CameraMove.Instance?.SetFinishTargetCameraPos(place);   // once he has come up again, he floats at that height
        if (EngineObject.Alive(car.constForce))
            car.constForce.Enabled = false;
        if (car.IsRiderOut)
        {
            car.ragdollController!.EnableWaterVelocity();
            return;
        }
        var body = car.rigid!;
        body.Velocity *= car.waterVelocityFactor;
        body.AngularVelocity *= 2 * car.waterVelocityFactor;
        body.Drag = body.AngularDrag = car.waterDragFactor;
        car.OnWaterTriggeredEvent.Invoke();
    }
}
