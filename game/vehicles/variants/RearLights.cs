namespace Hurtle.Vehicles;

/// <summary>Lights that are on while the vehicle brakes.</summary>
public sealed class RearLights : Component
{
    public SceneObject[] lights = [];

    RearWheelDrive? engine;

    protected override void OnCreated() => engine = Get<RearWheelDrive>();

    protected override void OnFrame()
    {
        if (Alive(engine))
            lights.SetActive(engine.isBraking);
    }
}
