using System.Diagnostics;
using System.Numerics;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>What vehicles on a route cost a frame: "traffic 20".</summary>
static class TrafficBench
{
    public static void Run(string[] args)
    {
        int count = args.Length > 0 ? int.Parse(args[0]) : 20;
        BenchGame.Start();
        double empty = Measure();
        var way = new SceneObject("Way");
        for (int i = 0; i < 20; i++)
        {
            var point = new SceneObject($"{i}");
            point.SetParent(way);
            point.Transform.Position = new Vector3(MathF.Sin(i) * 5, 0, i * 20);
        }
        var template = new SceneObject("Vehicle");
        template.SetActive(false);
        template.Add<TrafficVehicle>();
        template.Add<Body>().IsKinematic = true;
        template.Add<BoxCollider>().Size = new Vector3(2, 2, 5);
        var traffic = new SceneObject("Traffic").Add<Traffic>();
        (traffic.wayPointsParent, traffic.maxVehicles, traffic.speedMultiplier) = (way.Transform, count, 0.14f);
        traffic.carTemplates.Add(template);
        Console.WriteLine($"{count} vehicles: {Measure() - empty:0.000} ms a frame");
    }

    static double Measure()
    {
        for (int i = 0; i < 300; i++)
            Loop.RunFrame();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < 3000; i++)
            Loop.RunFrame();
        return watch.Elapsed.TotalMilliseconds / 3000;
    }
}
