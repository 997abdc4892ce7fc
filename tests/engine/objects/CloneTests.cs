/*
 * Checks what a clone copies and where its references lead. Needle holds one member of each kind
 * that cloning has to treat: references inside and outside the object, a list of plain objects, a
 * curve, a dictionary, a set and private fields. The test clones it, changes the original and then
 * looks at the copy alone.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Tests.Objects;

public class CloneTests : EngineTest
{
    class Needle : Component
    {
        public Transform? pivot;
        public SceneObject? outside;
        public List<Slot> slots = [];
        public Curve swing = new();
        public Dictionary<string, Component> byName = [];
        public HashSet<Component> friends = [];
        /// <summary>
        /// A private field is cloned only with this attribute: of the numbers (7, 8) the copy has
        /// (7, 0).
        /// </summary>
        [Stored] int hidden;
        int fresh;
        public (int, int) Numbers { get => (hidden, fresh); set => (hidden, fresh) = value; }
    }

    class Slot
    {
        public int value;
        public Component? owner;
    }

    [Fact]
    public void A_clone_has_its_own_values_and_its_references_point_into_itself()
    {
        var outside = new SceneObject("outside");
        var original = new SceneObject("needle") { Tag = "tag", Layer = 3 };
        var pivot = new SceneObject("pivot");
        pivot.SetParent(original);
        pivot.Transform.LocalPosition = new Vector3(1, 2, 3);
        var needle = original.Add<Needle>();
        needle.pivot = pivot.Transform;
        needle.outside = outside;
        needle.slots.Add(new Slot { value = 5, owner = needle });
        needle.byName["itself"] = needle;
        needle.friends.Add(needle);
        needle.Numbers = (7, 8);
        needle.swing = Curve.Linear(0, 0, 1, 4);

        var copy = original.Clone(outside).Get<Needle>()!;
        // The original changes after the cloning, so a list, slot, curve or dictionary shared with
        // the copy would show up below.
        needle.slots[0].value = 6;
        needle.swing.Clear();
        needle.byName.Clear();

        Assert.Same(copy.Object.Children[0].Transform, copy.pivot);
        // This object is not part of what was cloned, so the copy refers to the same one.
        Assert.Same(outside, copy.outside);
        Assert.Equal(5, copy.slots[0].value);
        Assert.Same(copy, copy.slots[0].owner);
        Assert.Same(copy, copy.byName["itself"]);
        Assert.Same(copy, Assert.Single(copy.friends));
        Assert.Equal((7, 0), copy.Numbers);
        Assert.Equal(4, copy.swing.At(1));
        Assert.Equal(("tag", 3, outside), (copy.Object.Tag, copy.Object.Layer, copy.Object.Parent));
        Assert.Equal(new Vector3(1, 2, 3), copy.pivot!.LocalPosition);
    }
}
