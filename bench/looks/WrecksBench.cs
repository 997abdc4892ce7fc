using System.Globalization;
using System.Numerics;
using Hurtle.Desktop;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>
/// Pictures of crashes: plays 20 of each vehicle, or of the one whose place in the roster is asked for, on all levels and with the upgrades
/// with which players are there. Saves the pictures in a folder, and puts them on a sheet for each moment: what the player sees after the first
/// hit, and from near by the vehicle after it, the vehicle at rest and the driver at rest. Needs a screen:
/// xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench wrecks FOLDER [VEHICLE] [CRASHES]
/// </summary>
static class WrecksBench
{
    /// <summary>Real seconds after the first hit at which the player's picture is kept, and the look from near by.</summary>
    static readonly float[] seen = [0.1f, 0.4f, 1];
    const float LookAtHit = 0.5f;

    /// <summary>Pixels of a look from near by, and its field of view in radians.</summary>
    const int LookSize = 720;
    const float FieldOfView = 0.75f;

    /// <summary>Metres to the driver; to a vehicle, so many times its length.</summary>
    const float ToDriver = 3.2f, ToVehicle = 1.7f;

    /// <summary>Degrees from the vehicle's nose and above it from which to look: the first are the best.</summary>
    static readonly float[] sides = [40, -40, 75, -75, 110, -110, 145, -145, 180], heights = [22, 40, 65];

    static readonly List<Collider> inTheWay = [];

    static float hitAt;

    public static void Run(string[] args)
    {
        string folder = BenchGame.PicturesFolder(args);
        int crashes = args.Length > 2 ? int.Parse(args[2]) : 20;
        BenchGame.Start();
        Window.Open((540, 960));
        QualityManager.Choose(true);
        Report.Written += static (what, _) =>
        {
            if (what == "OnFirstCollisionEvent" && hitAt == 0)
                hitAt = Clock.Real;
        };
        LevelRun.Begin(0, 0, 0);
        int[] levels = [.. LevelSelectController.Instance!.LevelParameters.Take(LevelRun.Upgrades.Length).Select(l => l.prefsID)];
        int vehicles = NewCarCounterManager.Instance!.CarParameters.Count;
        foreach (int vehicle in args.Length > 1 ? [int.Parse(args[1])] : Enumerable.Range(0, vehicles))
        {
            string name = "";
            for (int i = 0; i < crashes; i++)
            {
                int place = i % levels.Length;
                Dice.Seed(i);
                LevelRun.Begin(levels[place], LevelRun.UpgradesOf(i, crashes, place), vehicle);
                name = NewCarCounterManager.Instance!.CarScript!.Name;
                Play(Path.Combine(folder, name, $"{i + 1:00}"));
            }
            foreach (var pictures in Directory.GetFiles(Path.Combine(folder, name)).Order().GroupBy(static file => Path.GetFileName(file)[3..]))
                ContactSheet.Save(Path.Combine(folder, $"{name}-{pictures.Key}"), [.. pictures]);
        }
        Window.Close();
    }

    /// <param name="picture">The first part of each picture's name.</param>
    static void Play(string picture)
    {
        hitAt = 0;
        int next = 0;
        bool hasLooked = false;
        var car = NewCarCounterManager.Instance!.CarScript!;
        float distance = ToVehicle * LengthOf(car);
        GameManager.Instance!.StartGameplay();
        Controls.MovePointer(AutoPlayer.Thumb);
        Controls.SetPointer(true);
        while (GameManager.inGameplay)
        {
            bool isDue = hitAt > 0 && next < seen.Length && Clock.Real >= hitAt + seen[next] - Clock.FrameLength;
            if (isDue)
                Window.SavePicture(string.Create(CultureInfo.InvariantCulture, $"{picture}-player-{seen[next++]:0.0}.png"));
            Loop.RunFrame(withPicture: isDue);
            if (hitAt > 0 && !hasLooked && Clock.Real >= hitAt + LookAtHit)
            {
                hasLooked = true;
                Look(car.rigid!, distance, $"{picture}-hit.png");
            }
        }
        Look(car.rigid!, distance, $"{picture}-rest.png");
        if (RagdollController.Ins is { ragdollMainRigid: { } driver })
            Look(driver, ToDriver, $"{picture}-driver.png");
    }

    static float LengthOf(RearWheelDrive car) => car.Object.AllInChildren<BoxCollider>().Where(static box => box.IsTrigger).Max(static box => box.Size.Z);

    /// <summary>Takes a picture of a body from near by, from where nothing hides it.</summary>
    static void Look(Body body, float distance, string file)
    {
        var middle = body.WorldCentreOfMass;
        float ahead = MathF.Atan2(body.Transform.Forward.X, body.Transform.Forward.Z) * 180 / MathF.PI;
        var way = (from down in heights from side in sides select distance * Vector3.Transform(-Vector3.UnitZ, Angles.ToTurn(down, side + ahead + 180, 0)))
            .MinBy(way => CountBetween(body, middle + way));
        var camera = new SceneObject("Eye").Add<Camera>();
        camera.order = -1;
        camera.Transform.Place(middle + way, Angles.Look(-way));
        camera.Projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView, 1, 0.3f, 1500);
        Camera.Photographer(camera, LookSize, LookSize)?.Save(file);
        EngineObject.Destroy(camera.Object);
    }

    static int CountBetween(Body body, Vector3 eye)
    {
        var hits = new List<RayHit>();
        PhysicsWorld.OverlapSphere(eye, 0.5f, inTheWay, triggersToo: false);
        int count = inTheWay.Count * 2;
        inTheWay.Clear();
        PhysicsWorld.SphereCastAll(eye, 0.4f, body.WorldCentreOfMass - eye, hits, Vector3.Distance(eye, body.WorldCentreOfMass) - 1, triggersToo: false);
        return count + hits.Count(hit => !Player.IsOnVehicleLayer(hit.Collider) && Player.RiderOf(hit.Collider) is null);
    }
}
