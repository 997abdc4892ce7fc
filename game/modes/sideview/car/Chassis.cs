using Tumble.Physics2D;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Modes.Sideview;

/// <summary>A 2D car as physics has it: its body, the wheels on their springs, and the pieces that ride on it.</summary>
sealed class Chassis
{
    readonly WheelJoint2D? front, back;
    readonly Part2D[] parts;

    public Chassis(SceneObject car, Body2D body, WheelJoint2D? front, WheelJoint2D? back)
    {
        (Body, this.front, this.back) = (body, front, back);
        Springs = [.. car.AllInChildren<WheelJoint2D>(inactiveToo: true)];
        Pieces = [.. car.AllInChildren<Part2D_CPI>(inactiveToo: true)];
        parts = [.. car.AllInChildren<Part2D>(inactiveToo: true)];
        Driver = car.InChildren<RoofDriver>();
        FrontTouch = WheelOf(front)?.Object.InChildren<WheelCollisions>();
        BackTouch = WheelOf(back)?.Object.InChildren<WheelCollisions>();
    }

    public Body2D Body { get; }

    /// <summary>The springs, one for each wheel.</summary>
    public WheelJoint2D[] Springs { get; }
    public Part2D_CPI[] Pieces { get; }
    public RoofDriver? Driver { get; }
    public WheelCollisions? FrontTouch { get; }
    public WheelCollisions? BackTouch { get; }

    public IEnumerable<Body2D> Wheels => Springs.Select(WheelOf).OfType<Body2D>();

    public static Body2D? WheelOf(WheelJoint2D? spring) => spring.OrNull()?.ConnectedBody.OrNull();

    /// <summary>The body's; setting it takes along all that belongs to the car.</summary>
    public Vector2 Velocity
    {
        get => Body.Velocity;
        set
        {
            Body.Velocity = value;
            foreach (var spring in Springs)
                if (WheelOf(spring) is { } wheel)
                    wheel.Velocity = value;
            foreach (var piece in Pieces)
                if (Alive(piece))
                    piece.Velocity = value;
        }
    }

    /// <summary>Pushes the body, each wheel, and each piece that moves by itself.</summary>
    public void AddForce(Vector2 force, Tumble.Physics.ForceMode mode)
    {
        Body.AddForce(force, mode);
        foreach (var wheel in Wheels)
            wheel.AddForce(force, mode);
        foreach (var piece in Pieces)
            if (Alive(piece))
                piece.AddForce(force, mode);
    }

    /// <summary>Puts the car there, with its wheels and all that hangs on it.</summary>
    public void MoveTo(Vector2 place)
    {
        var way = new Vector3(place, 0) - Body.Transform.Position with { Z = 0 };
        foreach (var wheel in Wheels)
            if (wheel.IsFree)
                wheel.Transform.Position += way;
        foreach (var part in parts)
            if (Alive(part) && !part.AllJointsAreBreaked && part.Get<Body2D>() is { IsFree: true })
                part.Transform.Position += way;
        Body.Transform.Position += way;
    }

    public bool FrontTouches => Touches(FrontTouch, front);
    public bool BackTouches => Touches(BackTouch, back);

    static bool Touches(WheelCollisions? counter, WheelJoint2D? spring) =>
        Alive(counter) ? counter.IsTouching : WheelOf(spring)?.IsTouching(SideLayers.Solid) == true;

    /// <summary>The wheels come off and stay behind.</summary>
    public void LetWheelsGo()
    {
        foreach (var spring in Springs)
            spring.Enabled = false;
    }

    /// <summary>The wheels fall over to the sides, and the car comes down between them.</summary>
    public void Collapse()
    {
        LetWheelsGo();
        foreach (var wheel in Wheels)
        {
            wheel.Object.Layer = Layers.Named("ignoreCarCollisions");
            foreach (var half in wheel.Object.AllInChildren<FallsFlat>())
                half.Begin();
        }
    }

    /// <summary>Lets all that can come off fly ahead.</summary>
    public void FallApart()
    {
        foreach (var piece in Pieces)
            if (Alive(piece))
                piece.EnableRigid(addForce: true, inverseForceX: false);
        var (velocity, spin) = (Body.Velocity, Body.AngularVelocity);
        Driver.OrNull()?.Leave(velocity);
        LetWheelsGo();
        foreach (var wheel in Wheels)
        {
            wheel.Velocity = Turned(velocity, Dice.Real(-25, -5)) * Dice.Real(0.8f, 1.2f);
            wheel.AngularVelocity = spin * Dice.Real(1, 1.5f);
        }
    }

    public void StopCounting()
    {
        FrontTouch.OrNull()?.DisableCollisions();
        BackTouch.OrNull()?.DisableCollisions();
    }

    public static Vector2 Turned(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));
}
