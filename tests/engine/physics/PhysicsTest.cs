/*
 * Gives the physics tests their common ground: helpers that build objects, boxes, balls and
 * meshes, comparisons with a tolerance, and the Ear component that writes down triggers and
 * contacts. Counting of physics steps hangs on the loop's StepBegun event from construction to
 * Dispose, and Steps runs frames until that count is reached. Ground and Wall make colliders
 * without a body, while Crate and Ball add one.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

/// <summary>A tiny world of boxes and balls, and somebody who notes down what they touch.</summary>
public abstract class PhysicsTest : EngineTest
{
    protected static SceneObject Object(string name, Vector3 at, SceneObject? parent = null)
    {
        var o = new SceneObject(name);
        // The parent comes first and at is a place in the world, so the object lands there
        // whatever its parent's position; its own turn and scale stay relative to the parent.
        o.SetParent(parent, keepWorld: false);
        o.Transform.Position = at;
        return o;
    }

    /// <summary>Still ground whose top is at height 0, unless it is put elsewhere.</summary>
    protected static BoxCollider Ground(float pitch = 0)
    {
        var o = Object("Ground", default);
        o.Transform.Euler = new Vector3(pitch, 0, 0);
        var box = o.Add<BoxCollider>();
        box.Size = new Vector3(400, 4, 4000);
        // Moved down by half its height, the box has its top at the object's own origin, so a
        // pitch turns it about a point on the surface.
        box.Centre = new Vector3(0, -2, 0);
        return box;
    }

    protected static BoxCollider Wall(Vector3 at, Vector3 size)
    {
        var box = Object("Wall", at).Add<BoxCollider>();
        box.Size = size;
        return box;
    }

    protected static Body Crate(Vector3 at, float size = 1, float mass = 10, SceneObject? parent = null)
    {
        var o = Object("Crate", at, parent);
        o.Add<BoxCollider>().Size = new Vector3(size);
        var body = o.Add<Body>();
        body.Mass = mass;
        return body;
    }

    protected static Body Ball(Vector3 at, float radius = 0.5f)
    {
        var o = Object("Ball", at);
        o.Add<SphereCollider>().Radius = radius;
        return o.Add<Body>();
    }

    /// <summary>A sharp box around the origin.</summary>
    protected static Mesh BoxMesh(Vector3 size)
    {
        // The bits of the index pick the side: bit 0 for x, bit 1 for y, bit 2 for z. Corner 5 has
        // bits 0 and 2 and so lies at +x, -y, +z. The twelve triangles share these eight corners,
        // two to a face, and run anticlockwise seen from outside.
        var corners = new Vertex[8];
        for (int i = 0; i < 8; i++)
            corners[i].Position = size / 2 * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
        return new Mesh("Box", corners, [0, 4, 6, 0, 6, 2, 1, 3, 7, 1, 7, 5, 0, 1, 5, 0, 5, 4, 2, 6, 7, 2, 7, 3, 0, 2, 3, 0, 3, 1, 4, 5, 7, 4, 7, 6]);
    }

    int steps;

    protected PhysicsTest() => Loop.StepBegun += CountStep;

    public override void Dispose()
    {
        // Undoes what the constructor did; otherwise the loop's event would hold on to a finished
        // test and go on counting for it.
        Loop.StepBegun -= CountStep;
        base.Dispose();
    }

    void CountStep() => steps++;

    /// <summary>Runs frames until so many physics steps have passed.</summary>
    protected void Steps(int count)
    {
        // A frame may hold no step or more than one, so this may run past the count but never
        // stops short of it. The limit on frames, 300 for two steps, turns a stopped clock into a
        // failure instead of an endless loop.
        for (int until = steps + count, frames = 0; steps < until; frames++)
        {
            Assert.True(frames < 100 + 100 * count, "physics stands still");
            Loop.RunFrame();
        }
    }

    /// <summary>Where the last step left a body; its transform shows a little less.</summary>
    protected static Vector3 Solved(Body body) => body.Actor!.Now.Position;

    /// <summary>
    /// The distance must be strictly less than the tolerance. NaN fails as well, because no
    /// comparison with it is true.
    /// </summary>
    protected static void Near(Vector3 expected, Vector3 actual, float by = 0.02f) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"expected {expected}, got {actual}");

    protected static void Near(float expected, float actual, float by = 0.02f) =>
        Assert.True(MathF.Abs(expected - actual) < by, $"expected {expected}, got {actual}");

    protected static Quaternion Turned(float x, float y, float z) => Angles.ToTurn(x, y, z);

    /// <summary>Notes "began", "left", and how often each touch and trigger stayed.</summary>
    protected sealed class Ear : Component, ITriggerEntered, ITriggerStayed, ITriggerLeft, IContactEntered, IContactStayed, IContactLeft
    {
        /// <summary>
        /// Entries are "in" and "out" for triggers, "hit" and "off" for contacts, followed by the
        /// other object's name. Stays are only counted, which keeps the list short enough to
        /// compare as a whole.
        /// </summary>
        [NotStored] public readonly List<string> heard = [];
        [NotStored] public readonly List<Vector3> speeds = [];
        [NotStored] public int triggerStays, contactStays, points;
        [NotStored] public Action<Collider>? onTrigger;
        [NotStored] public Action<Contact>? onContact;

        public void OnTriggerEntered(Collider other)
        {
            heard.Add($"in {other.Object.Name}");
            // Called after the note is written, so a callback that destroys things cannot lose the
            // entry.
            onTrigger?.Invoke(other);
        }

        public void OnTriggerStayed(Collider other) => triggerStays++;
        public void OnTriggerLeft(Collider other) => heard.Add($"out {other.Object.Name}");

        public void OnContactEntered(Contact contact)
        {
            heard.Add($"hit {contact.Other.Name}");
            speeds.Add(contact.RelativeVelocity);
            points += contact.Points.Length;
            onContact?.Invoke(contact);
        }

        public void OnContactStayed(Contact contact) => contactStays++;
        public void OnContactLeft(Contact contact) => heard.Add($"off {contact.OtherCollider.Object.Name}");
    }
}
