using System.Numerics;
using Hurtle.Modes.OffRoad;
using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>
/// Whom traffic hits off the road: how far it carries him, after how many seconds he is back, and whether one sees him meanwhile. 40 runs of one who
/// holds, or as many as are asked for, on the crossings; then a vehicle's place in the roster, and "each" for a line a touch.
/// </summary>
static class TouchesBench
{
    const int Crossings = 22;

    /// <summary>Metres from the road's middle, and the seconds in which he has to be there again.</summary>
    const float OnRoad = 3, InTime = 7;

    sealed class Touch
    {
        public string By = "", Where = "";
        public float At, Off, Farthest, Back = -1, Unseen;
        public int Hits = 1;
        public bool EndsThere;
    }

    /// <summary>Stands on the player's vehicle.</summary>
    sealed class Skin : Component, IContactEntered
    {
        public void OnContactEntered(Contact contact)
        {
            if (!GameManager.inGameplay || contact.OtherBody.OrNull()?.Get<TrafficVehicle>() is not { } other)
                return;
            if (touch is null)
                touches.Add(touch = new Touch { By = other.Object.Name, At = Clock.Now });
            else if (Clock.Now - lastHit > 0.5f)
                touch.Hits++;
            lastHit = Clock.Now;
        }
    }

    static readonly List<Touch> touches = [];
    static Touch? touch;
    static float lastHit;

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 40, vehicle = args.Length > 1 ? int.Parse(args[1]) : 0;
        BenchGame.Start();
        for (int run = 0; run < runs; run++)
            Play(run, runs, vehicle);
        if (touches.Count == 0)
            throw new InvalidOperationException("Traffic touched nobody");
        if (args.Contains("each"))
            foreach (var t in touches)
                Console.WriteLine($"{t.By,-22} {t.Hits} hits, {t.Farthest,4:0} m off, {(t.EndsThere ? $"ends at {t.Where}" : $"back after {t.Back:0.0} s")}, unseen {t.Unseen:0.0} s");
        int ended = touches.Count(static t => t.EndsThere), late = touches.Count(static t => t.Back > InTime);
        Console.WriteLine($"{runs} runs, {touches.Count} touches: {touches.Count - ended - late} back in {InTime} s, {late} later (at most {touches.Max(static t => t.Back):0.0} s), {ended} runs ended off the road; "
            + $"at most {touches.Max(static t => t.Farthest):0} m off; unseen {touches.Average(static t => t.Unseen):0.00} s on the whole, at most {touches.Max(static t => t.Unseen):0.0} s");
    }

    static void Play(int run, int runs, int vehicle)
    {
        Dice.Seed(run);
        LevelRun.Begin(Crossings, 4 + run * 20 / runs, vehicle);
        var car = NewCarCounterManager.Instance!.CarScript!;
        car.Object.Add<Skin>();
        (touch, lastHit) = (null, 0);
        GameManager.Instance!.StartGameplay();
        for (var player = new AutoPlayer(); GameManager.inGameplay && !GameManager.win;)
        {
            player.BeforeFrame();
            Loop.RunFrame();
            if (touch is not null)
                Follow(touch, car);
        }
        if (touch is not null && touch.Off > OnRoad)
            (touch.EndsThere, touch.Where) = (true, $"{car.Transform.Position:0} with {GameVehicleController.currentFuelNormalize:P0} fuel");
        else
            touch?.Back = 0;
    }

    static void Follow(Touch now, RearWheelDrive car)
    {
        var at = car.Transform.Position;
        float off = now.Off = (RacePath.Ins!.spline!.FindClosest(at, 0.5f).point - at).WithY(0).Length();
        now.Farthest = MathF.Max(now.Farthest, off);
        if (!IsSeen(car))
            now.Unseen += Clock.Delta;
        if (off > OnRoad || Clock.Now - lastHit < 1 || car.Transform.Up.Y < 0.7f)
            return;
        now.Back = Clock.Now - now.At;
        touch = null;
    }

    /// <summary>In the picture, with nothing solid before him but what fades.</summary>
    static bool IsSeen(RearWheelDrive car)
    {
        var head = car.Transform.Position + 2.4f * Vector3.UnitY;
        var eye = Camera.Shown!;
        var seen = eye.ToViewport(head);
        if (seen is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 })
            return false;
        var hits = new List<RayHit>();
        PhysicsWorld.SphereCastAll(eye.Transform.Position, 0.1f, head - eye.Transform.Position, hits, Vector3.Distance(head, eye.Transform.Position), triggersToo: false);
        return hits.TrueForAll(hit => hit.Object.IsBelow(car.Object) || hit.Object.InParents<SeeThroughObjects>() is not null);
    }
}
