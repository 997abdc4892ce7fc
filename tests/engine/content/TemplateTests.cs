/*
 * Writes templates and settings into the test's content folder and checks what becomes of them
 * when they are used, altered, cloned or laid over each other. WriteCar supplies the car that
 * several tests share, and Wheel and Launcher hold the references that must lead to the right
 * copy. Later tests load plain assets through Resources, where the same "use" lets one file begin
 * as another.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Tests.Content;

public class TemplateTests : ContentTest
{
    class Wheel : Component
    {
        public float radius = 0.3f;
        public Wheel? twin;
        public SceneObject? car;
        public AuthoredEvent burst = new();
        [NotStored] public int bursts;
        public void Burst() => bursts++;
    }

    class Launcher : Component
    {
        public SceneObject? what;
        public Wheel? wheel;
    }

    /// <summary>
    /// In a path "~" is the root of the instance, however deep the node lies. "$size" and "$gap"
    /// stand for whole values, a number and a list, which "with" can replace for each use.
    /// </summary>
    void WriteCar() => Write("common/templates/car.json", """
        { "params": { "size": 0.5, "gap": [0.8, 0, 0] },
          "children": [
            { "name": "Axle", "children": [
              { "name": "Left", "Wheel": { "radius": "$size", "twin": "../Right", "car": "~" } },
              { "name": "Right", "at": "$gap", "Wheel": { "radius": "$size", "twin": "~/Axle/Left", "burst": "../Left.Burst()" } } ] },
            { "name": "Spare", "Wheel": {} } ] }
        """);

    [Fact]
    public void A_scene_alters_what_it_uses_without_touching_the_rest()
    {
        WriteCar();
        // A change names only what differs: Right keeps its radius and twin while its burst is
        // replaced, and null takes Spare away.
        var scene = Load("""
            { "use": "car" },
            { "use": "car", "name": "Big", "at": [5, 0, 0], "with": { "size": 2 },
              "change": { "Axle/Right": { "Wheel": { "burst": "/Horn.SetActive(false)" }, "children": [ { "name": "Dust" } ] },
                          "Spare": null } },
            { "name": "Horn" }
            """);

        Assert.Equal([0.5f, 2f], scene.Roots.Take(2).Select(r => r.InChildren<Wheel>()!.radius));
        var big = At(scene, "Big");
        var right = big.Below("Axle/Right")!.Get<Wheel>()!;
        Assert.Same(big.Below("Axle/Left")!.Get<Wheel>(), right.twin);
        Assert.Same(big, right.twin!.car);
        // The car stands at 5 and "gap", which "with" doesn't mention, keeps its 0.8.
        Assert.Equal(5.8f, right.Transform.Position.X, 0.001f);
        Assert.Equal(("Dust", null), (right.Object.Children[0].Name, big.Below("Spare")));
        right.burst.Invoke();
        Assert.False(At(scene, "Horn").ActiveSelf);
        // The new burst took the place of the template's line and wasn't added to it, so the twin
        // wasn't called. The plain car below still calls its own.
        Assert.Equal(0, right.twin.bursts);
        At(scene, "car/Axle/Right").Get<Wheel>()!.burst.Invoke();
        Assert.Equal(1, At(scene, "car/Axle/Left").Get<Wheel>()!.bursts);
    }

    [Fact]
    public void An_instance_lives_when_it_is_handed_over()
    {
        Write("common/templates/effects/spark.json", """{ "Witness": {} }""");
        var parent = new SceneObject("parent");
        parent.Transform.Position = new Vector3(0, 3, 0);

        // No frame passes before the checks: the instance must be created and enabled when the
        // call returns. It is named after the last part of the path.
        var spark = Templates.Instantiate("effects/spark", parent)!;

        Assert.Equal(("spark", parent, 3f), (spark.Name, spark.Parent, spark.Transform.Position.Y));
        Assert.Equal(["created", "enabled"], spark.Get<Witness>()!.diary);
        Assert.Null(Templates.Instantiate("effects/sparc"));
        ExpectError("There is no template \"effects/sparc\"");
    }

    [Fact]
    public void A_template_can_point_to_what_it_is_made_below()
    {
        // Seen from Rim, ".." is the wheel's root and "../.." the object it is made below, which
        // the template itself doesn't contain.
        Write("common/templates/wheel.json", """{ "children": [ { "name": "Rim", "Wheel": { "car": "../..", "burst": "../../Horn.SetActive(false)" } } ] }""");
        var car = new SceneObject("car");
        var horn = new SceneObject("Horn");
        horn.SetParent(car);

        var rim = Templates.Instantiate("wheel", car)!.Children[0].Get<Wheel>()!;
        rim.burst.Invoke();

        Assert.Same(car, rim.car);
        Assert.False(horn.ActiveSelf);
        // The check must accept such a path as well, though it leads out of the template.
        Assert.Empty(ContentCheck.Run());
    }

    [Fact]
    public void A_field_can_hold_a_template_to_be_cloned()
    {
        // The bomb names itself as its own "what", which must not build bombs without end.
        Write("common/templates/bomb.json", """{ "Launcher": { "what": "bomb" }, "Witness": {} }""");
        WriteCar();
        var launcher = At(Load("""{ "name": "L", "Launcher": { "what": "bomb", "wheel": "car/wheel" } }"""), "L").Get<Launcher>()!;
        ExpectError("there is no template \"car/wheel\"");

        var original = launcher.what!;
        var bomb = original.Clone();

        // The object in the field is only a pattern: its components aren't woken, and Find doesn't
        // see it even when asked for inactive ones. Its clone comes to life.
        Assert.Empty(original.Get<Witness>()!.diary);
        Assert.DoesNotContain(original, Find.All<Witness>(inactiveToo: true).Select(w => w.Object));
        Assert.Equal(["created", "enabled"], bomb.Get<Witness>()!.diary);
        // A reference to the pattern inside the pattern leads to the clone after cloning.
        Assert.Same(bomb, bomb.Get<Launcher>()!.what);
    }

    [Fact]
    public void A_builds_own_file_lies_over_the_common_one_and_can_take_it_in()
    {
        WriteCar();
        Write("common/scenes/Level.json", """{ "children": [ { "use": "car" }, { "name": "Sign" } ] }""");
        // "Level" inside the file of the same name means the common one beneath it, not itself.
        // The build's car.json works the same way.
        Write("builds/Alvenor/scenes/Level.json", """{ "use": "Level", "change": { "Sign": { "tag": "new" } }, "children": [ { "name": "Tree" } ] }""");
        Write("builds/Alvenor/templates/car.json", """{ "use": "car", "with": { "size": 3 } }""");
        Folders.Build = "Alvenor";

        var scene = LoadScene("Level");

        // The nodes taken in come first and the file's own children after them.
        Assert.Equal(["car", "Sign", "Tree"], scene.Roots.Select(r => r.Name));
        Assert.Equal("new", At(scene, "Sign").Tag);
        // The common scene only says "car", yet gets the build's car with size 3.
        Assert.Equal(3, scene.Roots[0].InChildren<Wheel>()!.radius);
    }

    [Fact]
    public void A_change_that_could_mean_several_nodes_asks_for_a_path()
    {
        WriteCar();
        // Both A and B have a Lamp, so the bare name doesn't settle which one is to go.
        Load("""{ "name": "L", "children": [ { "name": "A", "children": [ { "name": "Lamp" } ] }, { "name": "B", "children": [ { "name": "Lamp" } ] } ], "change": { "Lamp": null } }""");
        ExpectError("several nodes are called \"Lamp\": write the path of the one to change");
    }

    [Fact]
    public void Templates_that_use_each_other_in_a_ring_are_told()
    {
        Write("common/templates/a.json", """{ "children": [ { "use": "b" } ] }""");
        Write("common/templates/b.json", """{ "children": [ { "use": "a" } ] }""");

        // Has to come to an end with an error; following "use" without keeping track would never
        // stop.
        Templates.Instantiate("a");

        ExpectError("templates/a.json uses itself");
    }

    class Record : EngineAsset
    {
        public int coins;
        public List<string> names = [];
    }

    [Fact]
    public void Resources_come_by_path_once_and_are_null_where_missing()
    {
        Write("common/Core/config.json", "{}");
        Write("common/levels/harbour.json", """{ "coins": 5, "names": ["a", "b"] }""");
        var warnings = new List<string>();
        EngineLog.Written += Note;

        var record = Resources.Load<Record>("levels/harbour")!;
        var request = Resources.Request<Record>("levels/harbour");
        Assert.False(request.IsDone);
        Frames(3);
        // Asks twice for the same missing text, since the expected list has a single warning for
        // both.
        bool twice = Resources.Text("Core/none") is null && Resources.Text("Core/none") is null;
        // Taken off before the checks, because the event outlives this test and a failing
        // assertion would leave the handler on it.
        EngineLog.Written -= Note;

        Assert.Equal((5, 2), (record.coins, record.names.Count));
        Assert.True(request.IsDone);
        Assert.Same(record, request.Asset);
        Assert.Equal("{}", Resources.Text("Core/config"));
        Assert.True(twice);
        Assert.Equal(["There is no resource \"Core/none\""], warnings);

        void Note(LogLevel level, string line) => warnings.Add(line);
    }

    class Rules : EngineAsset
    {
        public int speed = 1, weight = 1;
        public List<string> names = [];
        public Record prize = new();
        public Record? extra;
    }

    [Fact]
    public void A_file_of_settings_can_begin_as_another()
    {
        Write("common/kinds/car.json", """{ "speed": 2, "weight": 2, "names": ["a", "b"], "prize": { "coins": 5, "names": ["x"] }, "extra": { "coins": 1 } }""");
        Write("common/kinds/fast_car.json", """{ "use": "kinds/car", "speed": 3 }""");
        // Goes back over two files: speed 3 comes from fast_car and weight 2 from car. A list is
        // replaced whole, braces are merged field by field, so prize keeps its name "x", and null
        // clears extra.
        Write("common/own.json", """{ "use": "kinds/fast_car", "names": ["c"], "prize": { "coins": 6 }, "extra": null }""");
        Write("common/odd.json", "{\n  \"use\": \"odd\",\n  \"sped\": 3 }");

        var rules = Resources.Load<Rules>("own")!;
        Resources.Load<Rules>("odd");

        Assert.Equal((3, 2, "c"), (rules.speed, rules.weight, Assert.Single(rules.names)));
        Assert.Equal((6, "x"), (rules.prize.coins, Assert.Single(rules.prize.names)));
        Assert.Null(rules.extra);
        Assert.Contains(errors, e => e.Contains("odd.json:2: there is no other odd.json below this one"));
        ExpectError("odd.json:3: Rules has no field \"sped\"; did you mean \"speed\"?");
    }

    class Stone;

    [Fact]
    public void Two_threads_that_ask_at_once_get_the_same_asset()
    {
        using var both = new Barrier(2);
        Resources.AddKind(_ =>
        {
            // Holds the loader until a second thread is in it as well, which makes the race
            // certain if both may enter. If only one is let in, the wait ends after two seconds
            // and loading goes on.
            both.SignalAndWait(2000);
            return new Stone();
        });
        Stone? first = null, second = null;
        var other = new Thread(() => first = Resources.Load<Stone>("stone"));
        other.Start();
        second = Resources.Load<Stone>("stone");
        // first is written by the other thread and may be read only once that has ended.
        other.Join();

        Assert.NotNull(first);
        Assert.Same(first, second);
    }
}
