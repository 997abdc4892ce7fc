/*
 * Builds a road, field, wall, props, car and jointed driver in code for each run, steps them frame
 * by frame, and sums up what became of them. Run calls Play once for each number and afterwards
 * reads only the Results it returns. Play resets the loop, has Road, Box, Props and Car make the
 * scene, then goes through three phases told apart by jumpedAt and thrownAt: on the road, in the
 * air, driver thrown out. The number seeds the one Random of a run, so the order in which values
 * are drawn from it is part of the outcome.
 */
using System.Diagnostics;
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Bench;

/// <summary>
/// Whole runs without the game: a car races down a slope, off a ramp, and lands among props and a wall, where its driver is thrown out.
/// Says what went wrong in how many of them, and how long they take. The same number gives the same digits in every process.
/// </summary>
static class CrashBench
{
    /// <summary>
    /// Angles in degrees, Drop in metres from the lip down to the field. Road hands LipAngle on
    /// with a minus, as its angles count downwards.
    /// </summary>
    const float LipAngle = 22, SlopeAngle = 24, Drop = 28;

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 100;
        // Warms up: the code is compiled here, before the clock starts, and the result is dropped.
        // Run 0 is then played again as the first that counts.
        Play(0);
        var results = new List<Result>();
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < runs; i++)
            results.Add(Play(i));
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds, game = results.Sum(r => r.Seconds);
        int digits = 17;
        // Folds the runs' digits together in order, so a change in any one run, or in their order,
        // shows in the final number. The sums may overflow and wrap, which does no harm to a
        // checksum.
        foreach (var result in results)
            digits = digits * 31 + result.Digits;
        // Needs at least one run, since Max throws on an empty list. Speed is game time over real
        // time: 100 runs of 20 s done in 10 s make 200.
        Console.WriteLine($"{runs} runs of {game / runs:F1} s: {game / seconds:F0} times faster than real time, slowest frame {results.Max(r => r.SlowestFrame):F1} ms");
        Console.WriteLine($"flight {results.Min(r => r.Flight):F1} to {results.Max(r => r.Flight):F1} s; driver's joints open at most {results.Max(r => r.Gap) * 100:F1} cm "
            + $"(median {results.Select(r => r.Gap).Order().ElementAt(runs / 2) * 100:F1}), drawn {results.Max(r => r.DrawnGap) * 1000:F1} mm; open at the end: {results.Count(r => r.LastGap > 0.05f)}");
        Console.WriteLine($"below the ground: {results.Sum(r => r.Lost)}; not a number: {results.Sum(r => r.Broken)}; driver fastest {results.Max(r => r.Fastest):F0} m/s, "
            + $"at rest after {results.Average(r => r.Rest):F1} s, never in {results.Count(r => r.Rest <= 0)}; digits {digits:x8}");
        // Lists at most ten runs in which a joint ended over 5 cm open or was ever over 15 cm, or
        // a body was lost or has no finite place. The index is the seed, so Play with that number
        // repeats the run.
        foreach (var (result, i) in results.Select((r, i) => (r, i)).Where(x => x.r.LastGap > 0.05f || x.r.Lost > 0 || x.r.Broken > 0 || x.r.Gap > 0.15f).Take(10))
            Console.WriteLine($"   run {i}: gap {result.Gap * 100:F0} cm, {result.LastGap * 100:F0} at the end, lost {result.Lost} {result.Who}");
    }

    sealed class Result
    {
        /// <summary>
        /// Times are in seconds of the game's clock, Gap and LastGap in metres. Rest stays 0 if the
        /// driver is still moving when the frames run out, which Run counts as never at rest.
        /// </summary>
        public float Seconds, Flight, Gap, LastGap, DrawnGap, Fastest, Rest;
        public double SlowestFrame;
        public int Lost, Broken, Digits;
        public string Who = "";
    }

    static Result Play(int number)
    {
        // Comes before the first object is made: each run builds its scene anew, and Clock.Now is
        // read at the end as the length of this run alone.
        Loop.Reset();
        var random = new Random(number);
        var (road, lip) = Road();
        // Height of the field's upper face. The boxes are placed by their centres, so the field, 4
        // m thick, lies 2 m lower and the wall, 8 m high, stands 4 m higher.
        float field = lip.Y - Drop;
        new SceneObject("Road").Add<MeshCollider>().Mesh = road;
        Box("Field", new(0, field - 2, lip.Z + 290), new(200, 4, 600));
        Box("Wall", new(0, field + 4, lip.Z + 185), new(40, 8, 1));
        var bodies = Props(new(0, field, lip.Z + 95));
        var (hull, wheels, driver) = Car();
        bodies.Add(hull);
        bodies.AddRange(driver.Limbs);

        var result = new Result();
        // Boost is 2 to 4, kick -2 to 6, so some cars are slowed at the lip. Zero in jumpedAt and
        // thrownAt means that it has not happened yet.
        float boost = 2 + random.NextSingle() * 2, kick = random.NextSingle() * 8 - 2, jumpedAt = 0, thrownAt = 0, restingSince = 0;
        var push = hull.Object.Add<ConstantForce>();
        // Presses the car onto the road along its own down axis. It is destroyed at the lip, else
        // it would go on pushing in flight.
        push.LocalForce = new(0, -10000, 0);
        foreach (var wheel in wheels.Where(w => w.Transform.LocalPosition.Z < 0))
            wheel.MotorTorque = 600;
        // Keeps the car in the middle and straight ahead, yet lets it pitch about X to follow
        // slope and arc.
        hull.Freeze = Freeze.PositionX | Freeze.RotationY | Freeze.RotationZ;
        bool hasHit = false;
        hull.Object.Add<Bumper>().hit = () => hasHit = true;
        // Gives up after 2400 frames; a run normally leaves the loop earlier, by the break once
        // the driver rests.
        for (int frame = 0; frame < 60 * 40; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            Loop.RunFrame();
            result.SlowestFrame = Math.Max(result.SlowestFrame, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            float now = Clock.Now;
            if (jumpedAt == 0)
            {
                // Touches on the road don't count as the crash, so they are forgotten each frame
                // up to the one in which the car jumps.
                hasHit = false;
                if (hull.Transform.Position.Z > 6)
                    hull.AddForce(hull.Transform.Forward * boost, ForceMode.Acceleration);
                // The front wheels sit 1.3 m ahead of the car's origin, so the jump begins when
                // they reach the lip.
                if (hull.Transform.Position.Z + 1.3f < lip.Z)
                    continue;
                jumpedAt = now;
                EngineObject.Destroy(push);
                hull.Freeze = Freeze.None;
                hull.Velocity += hull.Transform.Forward * kick;
                hull.AngularVelocity += new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 1.5f;
                foreach (var wheel in wheels)
                    wheel.MotorTorque = 0;
            }
            else if (thrownAt == 0)
            {
                // Waits half a second in case the hull still scrapes the lip. A hit within that
                // time is remembered, so the driver is then thrown as soon as it is over.
                if (!hasHit || now - jumpedAt < 0.5f)
                    continue;
                thrownAt = now;
                result.Flight = now - jumpedAt;
                driver.LetGo(hull);
                foreach (var limb in driver.Limbs)
                    limb.AddForce(new(0, 2.5f, 0), ForceMode.VelocityChange);
                foreach (var wheel in wheels)
                    wheel.BrakeTorque = 300;
            }
            else
            {
                // LastGap is overwritten in each frame and ends as the final value, while Gap
                // keeps the largest.
                result.Gap = MathF.Max(result.Gap, result.LastGap = driver.WorstGap);
                float fastest = driver.Limbs.Max(l => l.Velocity.Length());
                result.Fastest = MathF.Max(result.Fastest, fastest);
                // Any limb faster than 0.2 m/s starts the wait again; a full second without one
                // counts as rest. Rest is then measured to the last movement, without that second.
                if (fastest > 0.2f)
                    restingSince = now;
                if (now - restingSince < 1)
                    continue;
                result.Rest = restingSince - thrownAt;
                break;
            }
        }
        result.Seconds = Clock.Now;
        foreach (var body in bodies)
        {
            var at = body.Transform.Position;
            if (!Vectors.IsFinite(at))
                result.Broken++;
            // Allows 10 cm for sinking in. Who names only the last body found too deep, though
            // Lost counts them all.
            if (at.Y < field - 0.1f)
                (result.Lost, result.Who) = (result.Lost + 1, $"{body.Object.Name} {field - at.Y:F2} m deep");
            // Takes the exact bits of X and Z, not rounded values, so even the smallest difference
            // between two processes shows.
            result.Digits = result.Digits * 31 + BitConverter.SingleToInt32Bits(at.X) * 7 + BitConverter.SingleToInt32Bits(at.Z);
        }
        return result;
    }

    sealed class Bumper : Component, IContactEntered
    {
        [NotStored] public Action? hit;
        public void OnContactEntered(Contact contact) => hit?.Invoke();
    }

    static BoxCollider Box(string name, Vector3 at, Vector3 size)
    {
        var o = new SceneObject(name);
        o.Transform.Position = at;
        var box = o.Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    static List<Body> Props(Vector3 from)
    {
        var props = new List<Body>();
        for (int i = 0; i < 60; i++)
        {
            // Ten rows of six, 1.1 m apart sideways and 8 m lengthwise: prop 7 stands second in
            // the second row. A centre at 0.4 m puts cubes of 0.8 m right on the field. The middle
            // one of each three weighs 2 kg, the others 28.
            var box = Box("Prop", from + new Vector3((i % 6 - 2.5f) * 1.1f, 0.4f, i / 6 * 8), new(0.8f));
            var body = box.Object.Add<Body>();
            (body.Mass, body.Drag, body.AngularDrag) = (i % 3 == 1 ? 2 : 28, 0.1f, 1);
            props.Add(body);
        }
        return props;
    }

    /// <summary>A pad, a slope, an arc and a lip, in strips of a metre.</summary>
    static (Mesh Mesh, Vector3 Lip) Road()
    {
        // The road from the side: X here is the way forward, the scene's Z, and Y is the height.
        // Each point later gives two corners, 6 m left and right, and each further point two
        // triangles.
        var line = new List<Vector2> { new(-8, 0), new(1.5f, 0) };
        Bend(12, 0, SlopeAngle);
        Straight(72, SlopeAngle);
        Bend(50, SlopeAngle, -LipAngle);
        Straight(6, -LipAngle);
        var corners = new Vertex[line.Count * 2];
        var indices = new List<int>();
        for (int i = 0; i < line.Count; i++)
        {
            corners[2 * i].Position = new(-6, line[i].Y, line[i].X);
            corners[2 * i + 1].Position = new(6, line[i].Y, line[i].X);
            if (i > 0)
                indices.AddRange([2 * i - 2, 2 * i, 2 * i + 1, 2 * i - 2, 2 * i + 1, 2 * i - 1]);
        }
        return (new Mesh("Road", corners, [.. indices]), new(0, line[^1].Y, line[^1].X));

        // Lays one strip, however long, so the slope is a single one of 72 m. A positive angle
        // goes down.
        void Straight(float length, float down) =>
            line.Add(line[^1] + length * new Vector2(MathF.Cos(down * MathF.PI / 180), -MathF.Sin(down * MathF.PI / 180)));

        void Bend(float radius, float from, float to)
        {
            // Cuts the arc into pieces of at most a metre, each at the angle of its middle.
            // Bend(12, 0, 24) is 5.03 m long: six pieces of 0.84 m, from 2 to 22 degrees.
            int pieces = (int)MathF.Ceiling(MathF.Abs(to - from) * MathF.PI / 180 * radius);
            for (int i = 0; i < pieces; i++)
                Straight(MathF.Abs(to - from) * MathF.PI / 180 * radius / pieces, from + (to - from) * (i + 0.5f) / pieces);
        }
    }

    static (Body Hull, List<WheelCollider> Wheels, Ragdoll Driver) Car()
    {
        var car = new SceneObject("Car");
        car.Transform.Position = new(0, 0.1f, 0);
        var hull = car.Add<Body>();
        (hull.Mass, hull.Drag, hull.AngularDrag, hull.CentreOfMass) = (1200, 0.03f, 0.3f, new(0, 0.4f, 0));
        // Three boxes end to end make a hull 4.2 m long, with its underside 0.35 m above the car's
        // origin and little friction.
        foreach (float z in new[] { -1.4f, 0, 1.4f })
        {
            var box = car.Add<BoxCollider>();
            (box.Size, box.Centre, box.Grip) = (new(1.7f, 0.6f, 1.4f), new(0, 0.65f, z), new Grip { Friction = 0.05f });
        }
        foreach (float z in new[] { 1.3f, -1.3f })
            foreach (float x in new[] { -0.75f, 0.75f })
            {
                var wheel = new SceneObject("Wheel");
                wheel.SetParent(car, keepWorld: false);
                wheel.Transform.LocalPosition = new(x, 0.55f, z);
                wheel.Add<WheelCollider>();
            }
        return (hull, car.AllInChildren<WheelCollider>(), Driver(car, new(0, 1.1f, -0.2f)));
    }

    /// <summary>
    /// Eleven limbs of 68 kg together. Places and anchors are all given from the driver's root, not
    /// from the limb above; Bone converts them.
    /// </summary>
    static Ragdoll Driver(SceneObject car, Vector3 seat)
    {
        var root = new SceneObject("Driver");
        root.SetParent(car, keepWorld: false);
        root.Transform.LocalPosition = seat;
        var pelvis = Bone("Pelvis", root, default, 15, null);
        pelvis.Object.Add<BoxCollider>().Size = new(0.32f, 0.2f, 0.22f);
        var chest = Bone("Chest", pelvis.Object, new(0, 0.33f, 0), 15, new(pelvis, new(0, 0.11f, 0), Vector3.UnitY, 40, -20, 20));
        chest.Object.Add<BoxCollider>().Size = new(0.36f, 0.42f, 0.24f);
        Bone("Skull", chest.Object, new(0, 0.7f, 0), 5, new(chest, new(0, 0.56f, 0), Vector3.UnitY, 40, -20, 20)).Object.Add<SphereCollider>().Radius = 0.13f;
        foreach (int side in new[] { -1, 1 })
        {
            var upperArm = Bone("UpperArm", chest.Object, new(0.36f * side, 0.47f, 0), 2.5f, new(chest, new(0.21f * side, 0.47f, 0), new(side, 0, 0), 80, -40, 40));
            Round(upperArm, 0.055f, 0.31f, Axis.X);
            // Elbows only bend, with no swing. The limits are mirrored because the arms point in
            // opposite directions: so both forearms fold the same way.
            Round(Bone("Forearm", upperArm.Object, new(0.66f * side, 0.47f, 0), 2,
                new(upperArm, new(0.51f * side, 0.47f, 0), Vector3.UnitY, 0, side < 0 ? 0 : -120, side < 0 ? 120 : 0)), 0.05f, 0.3f, Axis.X);
            var thigh = Bone("Thigh", pelvis.Object, new(0.11f * side, -0.3f, 0), 7, new(pelvis, new(0.11f * side, -0.1f, 0), -Vector3.UnitY, 60, -20, 20));
            Round(thigh, 0.075f, 0.42f, Axis.Y);
            Round(Bone("Shin", thigh.Object, new(0.11f * side, -0.72f, 0), 5, new(thigh, new(0.11f * side, -0.51f, 0), Vector3.UnitX, 0, 0, 120)), 0.06f, 0.42f, Axis.Y);
        }
        return root.Add<Ragdoll>();

        Body Bone(string name, SceneObject above, Vector3 place, float mass, Tie? tie)
        {
            var bone = new SceneObject(name);
            bone.SetParent(above, keepWorld: false);
            // Sets the world position, as place counts from the root and not from the parent.
            // Adding without turning works because nothing is rotated while the car is built.
            bone.Transform.Position = root.Transform.Position + place;
            var body = bone.Add<Body>();
            (body.Mass, body.IsKinematic) = (mass, true);
            if (tie is not null)
            {
                // Moves the anchor into the bone's own space: the shin's centre is at -0.72 and
                // its knee at -0.51, so the anchor is 0.21 above the centre, half its capsule's
                // height.
                var joint = bone.Add<CharacterJoint>();
                (joint.ConnectedBody, joint.Anchor, joint.Axis) = (tie.To, tie.Anchor - place, tie.Axis);
                (joint.Swing, joint.TwistMin, joint.TwistMax) = (tie.Swing, tie.From, tie.Until);
            }
            return body;
        }

        static void Round(Body bone, float radius, float length, Axis along)
        {
            var capsule = bone.Object.Add<CapsuleCollider>();
            (capsule.Radius, capsule.Height, capsule.Axis) = (radius, length, along);
        }
    }

    sealed record Tie(Body To, Vector3 Anchor, Vector3 Axis, float Swing, float From, float Until);
}
