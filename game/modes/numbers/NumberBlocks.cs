using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.Numbers;

/// <summary>
/// All that was counted on the way falls out of the car as blocks at the first hit, and rains down round who has won. They bounce off everything
/// and touch nothing: no run gets further or less far by them. In water they float.
/// </summary>
public sealed class NumberBlocks : Component
{
    /// <summary>One block. All texts on it show its number.</summary>
    public SceneObject block = null!;

    /// <summary>Metres from its middle to its sides, and the colour of one that says how far a sling was pulled.</summary>
    public float half = 0.35f;
    public Colour pull = new(1, 0.78f, 0.1f);

    /// <summary>The share of the car's speed that they keep, and m/s that they fly apart and up.</summary>
    public float speedKept = 0.85f, apart = 5, up = 7;

    /// <summary>Real seconds from a win to the rain, metres that it falls, and how far from the winner it comes down.</summary>
    public float rainsAfter = 1.1f, high = 6;
    public Vector2 around = new(2, 3.6f);

    /// <summary>The share of its speed with which a block bounces off, and m/s below which it stays where it is.</summary>
    const float Bounce = 0.45f, Rest = 1.4f;

    /// <summary>The share of its way to stand upright that it makes in a second once it lies, and the fall in m/s².</summary>
    const float Settles = 10, Gravity = 9.81f;

    /// <summary>Metres beside the player, as the camera sees it, in which a block would hide him.</summary>
    const float Hides = 0.8f;

    /// <summary>Metres from his neck to the middle of his face.</summary>
    const float Face = 0.35f;

    /// <summary>The share of the way from the camera to the player up to which none is seen: there it would fill the picture.</summary>
    const float Near = 0.42f;

    /// <summary>Metres by which one bobs in water, and radians a second of that.</summary>
    const float Bob = 0.08f, Swell = 2.6f;

    readonly List<Falling> blocks = [];
    readonly int solid = ~Layers.Mask("Ragdoll0", "Ragdoll1");
    float water = float.NegativeInfinity;

    sealed class Falling(SceneObject thing)
    {
        public readonly SceneObject Thing = thing;
        public Vector3 Velocity, Spin;
        public float Yaw;
        public bool Lies, Floats;
    }

    protected override void OnCreated()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += FallOut;
        SceneTarget.sceneWinEventStaticEvent += Rain;
    }

    protected override void OnDestroyed()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent -= FallOut;
        SceneTarget.sceneWinEventStaticEvent -= Rain;
    }

    void FallOut()
    {
        if (Played.Current is not { } car)
            return;
        Make();
        foreach (var one in blocks)
            Throw(one, car.Position + Vector3.UnitY, car.Velocity * speedKept + apart * Dice.Looks.InSphere() + up * Vector3.UnitY);
    }

    void Rain(SceneObject by) => Run(RainSoon());

    IEnumerator RainSoon()
    {
        yield return Wait.RealSeconds(rainsAfter);
        if (RagdollController.Ins?.ragdollMainRigid is not { } hero || Camera.Shown is not { } eye)
            yield break;
        Make();
        float away = MathF.Atan2(hero.Transform.Position.Z - eye.Transform.Position.Z, hero.Transform.Position.X - eye.Transform.Position.X);
        for (int i = 0; i < blocks.Count; i++)
        {
            // on the half of the circle behind him: none comes between him and the camera
            var (sin, cos) = MathF.SinCos(away + MathF.PI * ((i + 0.5f) / blocks.Count - 0.5f));
            Throw(blocks[i], hero.Transform.Position + Dice.Looks.Real(around.X, around.Y) * new Vector3(cos, 0, sin) + high * (1 + 0.3f * i) * Vector3.UnitY, default);
        }
    }

    /// <summary>A block for each wall that he drove through, or for each digit of the pull.</summary>
    void Make()
    {
        if (blocks.Count > 0)
            return;
        water = Find.First<WaterBody>()?.GetYBound() ?? water;
        if (MathMultiplierController.IsInstanceNotNull)
            foreach (var action in MathMultiplierController.Instance!.Taken)
                Add($"{action}", MathMultiplierController.Instance.MathMaterial(action).colour);
        else if (RampSlingshotController.IsInstanceNotNull)
            foreach (char digit in $"{RampSlingshotController.Instance!.slingshotPercentagePower}%")
                Add($"{digit}", pull);
    }

    void Add(string number, Colour colour)
    {
        var thing = block.Clone();
        Write(thing, number);
        thing.Below("Cube")!.Get<MeshRenderer>()!.SharedMaterials = [new Material { colour = colour with { A = 1 } }];
        blocks.Add(new Falling(thing));
    }

    /// <summary>On all sides of a new block, and smaller what is long: at the edges one would see the next side's letters.</summary>
    internal static void Write(SceneObject block, string number)
    {
        const float Fits = 1.7f;   // as many letters' heights are a side's width
        foreach (var text in block.AllInChildren<WorldText>())
        {
            text.Text = number;
            text.FontSize *= MathF.Min(1, Fits / number.Sum(letter => text.Font.Advance(letter, 1)));
        }
    }

    static void Throw(Falling one, Vector3 from, Vector3 velocity)
    {
        one.Thing.Transform.Position = from;
        (one.Velocity, one.Spin, one.Lies, one.Floats) = (velocity, 300 * Dice.Looks.InSphere(), false, false);
        one.Yaw = Dice.Looks.Real(-30, 30);
    }

    protected override void OnFrame()
    {
        foreach (var one in blocks)
        {
            Move(one, Clock.Delta);
            one.Thing.Transform.LocalScale = new Vector3(2 * half * MathF.Max(Clearance(one.Thing.Transform.Position), 0.01f));
        }
    }

    /// <summary>1 where a block hides nobody; it shrinks to 0 as it comes between the camera and the player's body or face, or near the camera.</summary>
    float Clearance(Vector3 place)
    {
        if (Camera.Shown is not { } eye || RagdollController.Ins is not { } hero)
            return 1;
        var from = eye.Transform.Position;
        float beforeBody = Clearance(place, from, hero.position);
        return hero.Head is { } head ? MathF.Min(beforeBody, Clearance(place, from, head.Position + Face * head.Up)) : beforeBody;
    }

    float Clearance(Vector3 place, Vector3 from, Vector3 to)
    {
        var (way, there) = (to - from, place - from);
        float part = Vector3.Dot(there, way) / MathF.Max(way.LengthSquared(), 0.01f);
        if (part > 1)
            return 1;
        float beside = (Vector3.Distance(there, part * way) - 2 * half) / MathF.Max(part, 0.1f);
        return Ease.Where(Hides, 2 * Hides, beside) * Ease.Where(Near, 2 * Near, part);
    }

    void Move(Falling one, float seconds)
    {
        var place = one.Thing.Transform;
        if (one.Lies)
        {
            place.Rotation = Ease.Slerp(place.Rotation, Angles.ToTurn(0, one.Yaw, 0), Settles * seconds);
            if (one.Floats)
                place.Position = place.Position.WithY(water + Bob * MathF.Sin(Clock.Now * Swell + one.Yaw));
            return;
        }
        one.Velocity -= Gravity * seconds * Vector3.UnitY;
        var way = one.Velocity * seconds;
        if (PhysicsWorld.Raycast(place.Position, way, out var hit, way.Length() + half, solid, triggersToo: false))
        {
            one.Velocity = Bounce * Vector3.Reflect(one.Velocity, hit.Normal);
            one.Spin *= -Bounce;
            place.Position = hit.Point + half * hit.Normal;
            one.Lies = hit.Normal.Y > 0.8f && one.Velocity.Length() < Rest;
            return;
        }
        place.Position += way;
        one.Lies = one.Floats = place.Position.Y < water;
        place.Rotation = Angles.ToTurn(one.Spin * seconds) * place.Rotation;
    }
}
