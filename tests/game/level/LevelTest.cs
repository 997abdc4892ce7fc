using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Level;

/// <summary>Things of a level, and somebody who drives, falls or is thrown into them.</summary>
public abstract class LevelTest : GameTest
{
    /// <summary>Loads a scene in which a car is thrown at a thing of a level, and waits for the throw.</summary>
    protected static RearWheelDrive Throw(string scene, string folder = "test/")
    {
        Scenes.Load(folder + scene);
        WaitFor(() => GameManager.inGameplay, "the run");
        Seconds(0.3f);
        return NewCarCounterManager.Instance!.CarScript!;
    }

    /// <summary>A box that the game takes for the player's vehicle. It has no driver, and flies without gravity.</summary>
    protected static RearWheelDrive NewCar(Vector3 at, Vector3 velocity = default)
    {
        if (Find.First<Skidmarks>() is null)
            new SceneObject("Skidmarks").Add<Skidmarks>();
        var o = NewBox("Car", at, new Vector3(1.6f, 1.2f, 3.4f), mass: 1200);
        o.Layer = RearWheelDrive.CarLayerValue;
        var car = o.Add<RearWheelDrive>();
        car.Init(new NewCarCounterManager.CarSettings());
        var body = car.rigid!;
        (body.Freeze, body.Drag, body.AngularDrag, body.UseGravity) = (Freeze.None, 0, 0, false);
        body.Velocity = velocity;
        return car;
    }

    /// <summary>A zone of 4 m that a component listens to. It is authored before it is created.</summary>
    protected static T NewZone<T>(Action<T>? author = null, Vector3 at = default) where T : Component, new() =>
        New(author, NewBox(typeof(T).Name, at, new Vector3(4), isTrigger: true));
}
