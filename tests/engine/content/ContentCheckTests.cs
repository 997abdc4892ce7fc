/*
 * Writes small content trees with known faults and compares what ContentCheck.Run reports with the
 * expected lines. Torch and LampsShine are a component and a rule made for these faults: a value
 * that is refused, a link to a method and a complaint about a finished object. The last test takes
 * real files of the game instead, first whole and then cut.
 */
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Tests.Content;

public class ContentCheckTests : ContentTest
{
    class Torch : Component
    {
        public AuthoredEvent lit = new();
        public Torch? next;
        public float strength;
        /// <summary>
        /// Throws on a negative number, to show that a setter's exception becomes a fault with its
        /// message and doesn't end the check.
        /// </summary>
        [Stored] public int Watts { get => 0; set { if (value < 0) throw new ArgumentException("No torch has negative watts"); } }
        public void Light() { }
    }

    class LampsShine : IContentRule
    {
        public IEnumerable<string> Ask(SceneObject o)
        {
            // A strength of 0 is also what a torch has when its file gives none or one that can't
            // be read. Objects without a torch pass.
            if (o.Get<Torch>() is { strength: 0 })
                yield return "a lamp without strength";
        }
    }

    [Fact]
    public void All_faults_of_all_files_and_builds_come_at_once()
    {
        // Lamps exists only in this scene, yet Level may link to it, as links are looked up in the
        // other scenes too. Only the unknown method and the misspelt object are faults.
        Write("common/scenes/Main.json", """{ "children": [ { "name": "Lamps", "Torch": { "strength": 1, "lit": "/Lamps.Light()" } } ] }""");
        Write("common/scenes/Level.json", """{ "children": [ { "name": "A", "Torch": { "strength": 1, "next": "/Lamps", "lit": ["/Lamps.Light()", "/Lamps.Dim()", "/Lmps.Light()"] } } ] }""");
        Write("common/templates/dark.json", """{ "Torch": { "watts": -1 } }""");
        // A and B take their fault from the template, which is reported once for itself; only C
        // adds one of its own.
        Write("common/scenes/Cellar.json", """{ "children": [ { "name": "A", "use": "dark" }, { "name": "B", "use": "dark" }, { "name": "C", "Torch": {} } ] }""");
        Write("builds/Alvenor/templates/lamp.json", """{ "Torch": { "strength": "much" } }""");
        Write("builds/Alvenor/scenes/Broken.json", "[");
        Write("common/sounds/horn.mp3", "");

        // Faults of a single file name its folder and line; those of a rule name the path without
        // "common" or a build.
        string[] expected =
        [
            "content/common/scenes/Level.json:1: A: \"/Lamps.Dim()\" leads to nothing in this or any other scene",
            "content/common/scenes/Level.json:1: A: \"/Lmps.Light()\" leads to nothing in this or any other scene",
            "content/common/templates/dark.json:1: Torch.Watts refuses its value: No torch has negative watts",
            "content/templates/dark.json: dark: a lamp without strength",
            "content/scenes/Cellar.json: C: a lamp without strength",
            "content/builds/Alvenor/scenes/Broken.json:1: ",
            "content/builds/Alvenor/templates/lamp.json:1: lamp: expected a number, not \"much\"",
            "content/templates/lamp.json: lamp: a lamp without strength",
            "content/sounds/horn.mp3: expected WAV or OGG",
        ];
        var faults = ContentCheck.Run();

        // Order doesn't matter, but the count does, so an unexpected fault fails too. Only
        // beginnings are compared, which leaves the parser's own words for the broken file open.
        Assert.Equal(expected.Order(), faults.Order(), (e, f) => f.StartsWith(e, StringComparison.Ordinal));
        // Errors logged on the way would otherwise fail the test in Dispose.
        errors.Clear();
    }

    [Fact]
    public void Clips_that_move_nothing_are_found_where_they_are_used()
    {
        const string Wave = """ "ClipPlayer": { "defaultClip": "Greet", "clips": [ { "name": "Wave", "moves": { "Arm": { "turn": [[0, 0, 0, 0], [1, 0, 0, 90]] } } } ] } """;
        Write("common/templates/waves.json", $"{{ {Wave} }}");
        // The template alone is no fault, though its default clip doesn't exist and it has no Arm.
        // Man names another clip and has the arm, so he passes; Snake mends neither and gets both
        // faults.
        Write("common/scenes/Main.json", """
            { "children": [ { "name": "Man", "use": "waves", "ClipPlayer": { "defaultClip": "Wave" }, "children": [ { "name": "Arm" } ] },
              { "name": "Snake", "use": "waves", "children": [ { "name": "Tail" } ] } ] }
            """);
        Assert.Equal(
            [
                """content/scenes/Main.json: Snake: there is no clip "Greet"; there are Wave""",
                """content/scenes/Main.json: Snake: the clip "Wave" moves "Arm", which isn't there""",
            ], ContentCheck.Run());
    }

    [Theory, InlineData("sounds/coin.wav"), InlineData("fonts/Rubik-700.ttf")]
    public void A_file_that_was_cut_in_half_is_found(string file)
    {
        string mine = Path.Combine(Folders.Content, "common", file);
        Directory.CreateDirectory(Path.GetDirectoryName(mine)!);
        byte[] whole = File.ReadAllBytes(Path.Combine(GameContent, "common", file));
        File.WriteAllBytes(mine, whole);
        // The whole file must pass first, so that the fault below can only come from the cut.
        Assert.Empty(ContentCheck.Run());

        File.WriteAllBytes(mine, whole[..(whole.Length / 2)]);
        Assert.Contains(file, Assert.Single(ContentCheck.Run()));
        errors.Clear();
    }
}
