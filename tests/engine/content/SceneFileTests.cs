/*
 * Feeds small scenes, written as JSON inside each test, through the scene loader and compares the
 * objects that come out. The nested components serve as targets: Everything has fields of many
 * types, Door has paths and events, and Elder looks at another object while it is being created.
 * Most tests call Load, which writes Test.json and loads it in one go, then fetch nodes with At.
 * The last tests write and reload files to show what is kept when a file is broken, unchanged or
 * repaired.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Tests.Content;

public class SceneFileTests : ContentTest
{
    enum Side { Left, Right }

    interface IHeard { }

    class Stats
    {
        /// <summary>
        /// These defaults differ from the weight of 5 that Everything sets, so a test can tell
        /// whether an object was filled in place or made anew.
        /// </summary>
        public float speed = 1, weight = 2;
    }

    /// <summary>
    /// Being abstract, it can't be made from the field's type alone; the JSON has to name a class
    /// with "type", as in "type": "Car".
    /// </summary>
    abstract class Prize { public int coins; }
    class Car : Prize { public string colour = ""; }

    /// <summary>
    /// The initial values matter: weight stays 7 when the JSON leaves it out, and maybe starts at 3
    /// so that a null in the file is seen to overwrite it.
    /// </summary>
    class Everything : Component, IHeard
    {
        public bool isOpen;
        public int count;
        public float weight = 7;
        public string title = "";
        public Side side;
        public Vector3 place;
        public Quaternion facing;
        public Colour paint;
        public LayerMask hits;
        public Curve curve = new();
        public Gradient fade = new();
        public Stats stats = new() { weight = 5 };
        public List<Stats> rows = [];
        public float[] numbers = [];
        public Prize? prize;
        public float? maybe = 3;
        /// <summary>
        /// A private field is filled from the file only through its Stored mark; Secret lets the
        /// test look at it.
        /// </summary>
        [Stored] int secret;
        /// <summary>
        /// The scene writes "oldName", so this property is reached through its former name.
        /// </summary>
        [Stored, FormerName("oldName")] public int Renamed { get; set; }
        public int Secret => secret;
    }

    [Fact]
    public void Fields_are_written_as_their_author_thinks_of_them()
    {
        // The text has a comment and a comma before a closing brace on purpose: the reader has to
        // accept both.
        var scene = Load("""
            { "name": "All", "active": false, "tag": "Water", "layer": "Vehicle", "at": [1, 2, 3], "turn": 90, "scale": 2,
              "Everything": {
                "isOpen": true, "count": 3, "title": "Hello", "side": "right", "place": [4, 5, 6], "facing": [0, 180, 0],
                "paint": "#FF0000", "hits": ["Vehicle", "Road"], "maybe": null, "secret": 9, "oldName": 8,
                "curve": { "line": [[0, 0], [2, 4]], "after": "pingPong" },
                "fade": ["#000000", "#FFFFFF"],
                "stats": { "speed": 3 },   // the weight keeps what the component gave it
                "rows": [ { "speed": 1 }, { "speed": 2 } ],
                "numbers": [1, 2.5],
                "prize": { "type": "Car", "coins": 5, "colour": "red" },
              } }
            """);

        var o = At(scene, "All");
        var all = o.Get<Everything>()!;

        // Layer 1 is the place of "Vehicle" in layers.json, counted from 0: Default, Vehicle,
        // Road.
        Assert.Equal((false, "Water", 1), (o.ActiveSelf, o.Tag, o.Layer));
        // A single number for "turn" is the angle about Y, and a single number for "scale" goes to
        // all three axes. The angle is rounded because it is read back from a rotation.
        Assert.Equal((new Vector3(1, 2, 3), 90f, new Vector3(2)), (o.Transform.Position, MathF.Round(o.Transform.Euler.Y), o.Transform.LocalScale));
        Assert.Equal((true, 3, 7f, "Hello", Side.Right), (all.isOpen, all.count, all.weight, all.title, all.side));
        // Vehicle is layer 1 and Road layer 2, so the mask is 2 + 4 = 6.
        Assert.Equal((new Vector3(4, 5, 6), new Colour(1, 0, 0), 6), (all.place, all.paint, all.hits.Bits));
        Assert.Equal(180, Angles.FromTurn(all.facing).Y, 0.01f);
        Assert.Equal((null, 9, 8), (all.maybe, all.Secret, all.Renamed));
        // The line rises by 2 a second up to time 2. At time 3 pingPong has come back to time 1,
        // where the value is 2.
        Assert.Equal(2, all.curve.At(3), 0.001f);
        Assert.Equal(0.5f, all.fade.At(0.5f).R, 0.001f);
        Assert.Equal((3f, 5f), (all.stats.speed, all.stats.weight));
        Assert.Equal([1f, 2f], all.rows.Select(r => r.speed));
        Assert.Equal([1, 2.5f], all.numbers);
        Assert.Equal((5, "red"), (all.prize!.coins, ((Car)all.prize).colour));
    }

    class Door : Component
    {
        public SceneObject? handle;
        public Transform? hinge;
        public Everything? second;
        public List<IHeard> heard = [];
        public AuthoredEvent opened = new();
        public AuthoredEvent<bool> switched = new();
        /// <summary>
        /// Door's methods write their calls here, with the arguments as they arrived, so one list
        /// shows the order, the overload of values and the conversions. NotStored keeps it out of
        /// the file's fields.
        /// </summary>
        [NotStored] public List<string> calls = [];

        public void Note(string what, int times = 1) => calls.Add($"{what} x{times}");
        public void Switch(bool on) => calls.Add($"switch {on}");
        public void Look(SceneObject at, float speed) => calls.Add($"look {at.Name} {speed}");
        public void Turn(Side to) => calls.Add($"turn {to}");
    }

    [Fact]
    public void Paths_lead_to_objects_and_components()
    {
        // A path starts at the node itself with "./", one step up with "../", and at the scene's
        // roots with "/". After a colon comes the component, and [1] picks the second of its kind,
        // counting from 0. Without a colon the field's type decides: object, Transform, or
        // whatever implements IHeard.
        var scene = Load("""
            { "name": "House", "children": [
              { "name": "Door", "Door": { "handle": "./Handle", "hinge": "/House/Hinge", "second": "../Hinge:Everything[1]",
                                          "heard": ["../Hinge", "/Other"] },
                "children": [ { "name": "Handle" } ] },
              { "name": "Hinge", "Everything": [ { "count": 1 }, { "count": 2 } ] } ] },
            { "name": "Other", "Everything": {} }
            """);

        var door = At(scene, "House/Door").Get<Door>()!;

        Assert.Same(At(scene, "House/Door/Handle"), door.handle);
        Assert.Same(At(scene, "House/Hinge").Transform, door.hinge);
        Assert.Equal(2, door.second!.count);
        Assert.Equal([At(scene, "House/Hinge").Get<IHeard>()!, At(scene, "Other").Get<IHeard>()!], door.heard);
    }

    [Fact]
    public void Authored_events_call_what_their_lines_say()
    {
        // The comma inside the quotes must not split the argument. A line without a path calls the
        // event's own component, and a lone string stands for a list of one. Switch() names no
        // argument, so it gets the value that Invoke passes.
        var scene = Load("""
            { "name": "Door", "Door": {
                "opened": ["Note('Hello, you', 2)", "./Lamp.SetActive(false)", "/Door:Door.Look(./Lamp, 1)", "Turn(Right)"],
                "switched": "Switch()" },
              "children": [ { "name": "Lamp" } ] }
            """);
        var door = At(scene, "Door").Get<Door>()!;

        door.opened.Invoke();
        door.switched.Invoke(true);

        // The second line of "opened" goes to the lamp and leaves no entry here, which is why four
        // calls are listed for five lines.
        Assert.Equal(["Hello, you x2", "look Lamp 1", "turn Right", "switch True"], door.calls);
        Assert.False(At(scene, "Door/Lamp").ActiveSelf);
    }

    [Fact]
    public void Clips_are_written_as_moves_of_objects()
    {
        // A key is the time followed by its values, so [1, 0, 0, 80] means 80 degrees about Z
        // after one second. "Arm" is a path from the player's node and "." is that node itself.
        var scene = Load("""
            { "name": "Crane", "children": [ { "name": "Arm" } ], "ClipPlayer": { "playsAtOnce": true, "clips": [
                { "name": "Lift", "moves": { "Arm": { "turn": [[0, 0, 0, 0], [1, 0, 0, 80]], "active": [[0, 1], [1, 0]] }, ".": { "at": [[0, 0, 0, 0], [1, 0, 6, 0]] } } } ] } }
            """);

        Seconds(0.5f);

        // Half a second is half of each move: 40 of 80 degrees and 3 of 6 metres. The tolerances
        // leave room for the length of a frame.
        Assert.Equal(40, At(scene, "Crane/Arm").Transform.Euler.Z, 2f);
        Assert.Equal(3, At(scene, "Crane").Transform.Position.Y, 0.2f);
        Seconds(0.4f);
        // After 0.9 seconds the arm is already off, although the key with 0 stands at 1.
        Assert.False(At(scene, "Crane/Arm").ActiveSelf);
    }

    class Elder : Component
    {
        public Elder? friend;
        public int wisdom;
        /// <summary>
        /// Stays at -1 if OnCreated doesn't run, so it can't be mistaken for a wisdom of 1 or 2.
        /// </summary>
        [NotStored] public int seen = -1;
        /// <summary>
        /// Reads the friend without waiting. A and B point at each other, so whichever is created
        /// first needs the other's object and fields to be there already; creating objects one by
        /// one as they are read would break this.
        /// </summary>
        protected internal override void OnCreated() => seen = friend!.wisdom;
    }

    [Fact]
    public void Everything_exists_before_the_first_component_is_created()
    {
        var scene = Load("""
            { "name": "A", "Elder": { "friend": "/B", "wisdom": 1 } }, { "name": "B", "Elder": { "friend": "/A", "wisdom": 2 } }
            """);

        Assert.Equal([2, 1], scene.Roots.Select(r => r.Get<Elder>()!.seen));
    }

    [Fact]
    public void Repeated_nodes_stand_in_rows_grids_and_over_areas()
    {
        // The copy's number i runs from 0 and can be used in names, values and sums. The lists in
        // "each" begin again when they run out, so the third copy is on the left once more.
        var scene = Load("""
            { "name": "Row$i", "at": [0, 1, 0], "repeat": { "count": 3, "step": [2, 0, 0], "each": { "side": ["left", "right"] } },
              "Everything": { "count": "$i", "side": "$side", "weight": "$((i + 1) * -2.5)", "title": "$(i + 1)." } },
            { "name": "Wall", "children": [ { "name": "Crate", "repeat": { "count": [2, 3, 1], "step": [1.5, 1, 0] } } ] },
            { "name": "Wood", "children": [
              { "name": "Tree", "repeat": { "count": 20, "within": [40, 0, 40], "apart": 3, "size": [1, 2] } } ] }
            """);

        // Copy 2 stands two steps of 2 along X from its start, at 4. Its weight is (2 + 1) * -2.5
        // = -7.5 and its title is "3.".
        Assert.Equal(new Vector3(4, 1, 0), At(scene, "Row2").Transform.Position);
        var last = At(scene, "Row2").Get<Everything>()!;
        Assert.Equal((2, -7.5f, "3."), (last.count, last.weight, last.title));
        Assert.Equal([Side.Left, Side.Right, Side.Left], scene.Roots.Take(3).Select(r => r.Get<Everything>()!.side));
        Assert.Equal(6, At(scene, "Wall").Children.Count);
        // A name without $i gets the number at its end. The last of 2 * 3 * 1 crates is number 5,
        // one step along X and two along Y: (1.5, 2, 0).
        Assert.Equal(new Vector3(1.5f, 2, 0), At(scene, "Wall/Crate5").Transform.Position);
        var trees = At(scene, "Wood").Children.Select(t => t.Transform).ToList();
        Assert.Equal(20, trees.Count);
        // Compares each pair of trees and passes over a tree paired with itself, whose distance is
        // 0.
        Assert.All(trees, t => Assert.All(trees, u => Assert.True(t == u || Vector3.Distance(t.Position, u.Position) >= 3)));
        Assert.All(trees, t => Assert.InRange(t.LocalScale.X, 1, 2));
    }

    /// <summary>
    /// Each case is one faulty node and a part of the message it must give. Where the message
    /// proposes a name, the fault is a near miss of a real one.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "A", "Everthing": {} }""", "content/common/scenes/Test.json:2: A: there is no component \"Everthing\"; did you mean \"Everything\"?")]
    [InlineData("""{ "name": "A", "Everything": { "cuont": 1 } }""", "A: Everything has no field \"cuont\"; did you mean \"count\"?")]
    [InlineData("""{ "name": "A", "Everything": { "count": 1.5 } }""", "A: expected a whole number, not 1.5")]
    [InlineData("""{ "name": "A", "Everything": { "side": "up" } }""", "A: expected one of Left, Right, not \"up\"")]
    [InlineData("""{ "name": "A", "Everything": { "hits": "Rode" } }""", "A: expected a layer or a list of them (Default, Vehicle, Road), not \"Rode\"")]
    [InlineData("""{ "name": "A", "Everything": { "stats": 4 } }""", "A: expected Stats in braces (speed, weight), not 4")]
    [InlineData("""{ "name": "A", "Door": { "handle": "./Hanlde" }, "children": [ { "name": "Handle" } ] }""", "A: there is no node \"./Hanlde\"; did you mean \"Handle\"?")]
    [InlineData("""{ "name": "A", "Door": { "second": "." } }""", "A: \".\" has no Everything; it has Door")]
    [InlineData("""{ "name": "A", "Door": { "opened": "Nott('x')" } }""", "has a public method Nott('x'); did you mean \"Note\"?")]
    [InlineData("""{ "name": "A", "Door": { "opened": "Look(.:Door, 2)" } }""", "has a public method Look(.:Door, 2)")]
    [InlineData("""{ "name": "A", "Door": { "opened": "Note(1, 2)" } }""", "has a public method Note(1, 2)")]
    [InlineData("""{ "name": "A", "Door": { "opened": "Turn(Up)" } }""", "has a public method Turn(Up)")]
    [InlineData("""{ "name": "A", "ClipPlayer": { "clips": [ { "moves": { ".": { "trun": [[0, 1]] } } } ] } }""", "A: a clip can't change \"trun\"; did you mean \"turn\"?")]
    [InlineData("""{ "name": "A", "colour": 1 }""", "A: there is no \"colour\" for a node")]
    [InlineData("""{ "name": "A", "use": "props/crate" }""", "A: there is no templates/props/crate.json")]
    [InlineData("""{ "name": "A", "at": ["$(1 +)", 0, 0] }""", "A: expected a sum of numbers and parameters, not \"1 +\"")]
    [InlineData("""{ "name": "A", "at": ["$(1 / 0)", 0, 0] }""", "A: expected a sum of numbers and parameters, not \"1 / 0\"")]
    [InlineData("""{ "name": "A", "at": [1e39, 0, 0] }""", "A: expected three numbers in a list, not [1E+39, 0, 0]")]
    [InlineData("""{ "name": "A", "Door": { "hinge": {} } }""", "A: expected the path of a node with Transform, not {}")]
    [InlineData("""{ "name": "A", "Door": { "handle": "/" } }""", "A: there is no node \"/\"")]
    [InlineData("""{ "name": "A", "AudioSource": { "clip": {} } }""", "A: expected the path of a file with AudioClip, not {}")]
    [InlineData("""{ "name": "A", "ClipPlayer": { "clips": [null] } }""", "A: expected Clip in braces (name, length, repeats, tracks), not null")]
    [InlineData("""{ "name": "A", "": 1 }""", "A: there is no \"\" for a node")]
    [InlineData("""{ "name": "A", "change": { "..": null } }""", "A: there is no node \"..\" to change")]
    [InlineData("""{ "name": "A", "repeat": { "count": 1000000000 } }""", "expected 0 to 20000 copies, not 1000000000")]
    [InlineData("""{ "name": "A", "repeat": { "each": 4 } }""", "expected names with lists of values in braces, not 4")]
    [InlineData("""{ "name": "A", "Everything": { "side": "Left, Right" } }""", "A: expected one of Left, Right, not \"Left, Right\"")]
    [InlineData("""{ "name": "A", "ClipPlayer": { "clips": [ { "moves": 4 } ] } }""", "or the like, not 4")]
    [InlineData("""{ "name": "A$b" }""", "there is no parameter \"b\" here")]
    public void A_mistake_is_one_line_that_tells_where_and_what_and_the_rest_is_built(string node, string line)
    {
        var scene = Load("\n" + node + """, { "name": "Good" }""");

        // One mistake may give only one message, so a fault must not set off others further on.
        Assert.Single(errors);
        ExpectError(line);
        Assert.Equal("Good", scene.Roots[^1].Name);
    }

    [Theory]
    [InlineData("{,}")]
    [InlineData("""{ "name": "\ud800" }""")]
    public void A_file_that_is_no_json_names_its_line_and_is_no_scene(string node)
    {
        Write("common/scenes/Broken.json", $"{{\n \"children\": [ {node} ]\n}}");

        // Calls Scenes.Load itself because LoadScene asserts that loading succeeds.
        var operation = Scenes.Load("Broken");
        Frames(1);

        Assert.False(operation.Succeeded);
        ExpectError("content/common/scenes/Broken.json:2: ");
    }

    [Fact]
    public void A_scene_is_read_again_only_after_its_file_has_changed()
    {
        Load("""{ "name": "First" }""");
        // LoadScene leaves the file alone, whereas Load writes it again before loading.
        var again = LoadScene("Test");
        Assert.Equal("First", again.Roots[0].Name);

        var changed = Load("""{ "name": "Second, with another time of writing" }""");
        Assert.StartsWith("Second", changed.Roots[0].Name);
    }

    [Fact]
    public void A_file_that_was_saved_half_leaves_the_last_whole_version()
    {
        Write("common/templates/car.json", """{ "name": "Car" }""");
        Load("""{ "use": "car" }""");
        foreach (string file in new[] { "common/scenes/Test.json", "common/templates/car.json" })
        {
            Write(file, "{ ");
            // In the second round the scene's file is still cut, yet just one error is expected,
            // that of the template: a fault that was told is not told again while its file stays
            // as it is.
            Assert.Equal("Car", LoadScene("Test").Roots[0].Name);
            Assert.Single(errors);
            ExpectError($"content/{file}:1: ");
        }

        // Test.json is never repaired. Its last whole version still uses the template, so the
        // mended car.json shows through as "Van".
        Write("common/templates/car.json", """{ "name": "Van" }""");
        Assert.Equal("Van", LoadScene("Test").Roots[0].Name);
    }
}
