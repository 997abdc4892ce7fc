/*
 * Reads the C# sources under the engine folder and reports using directives that point from a
 * lower floor to a higher one. A file's first folder and the used namespace both go through
 * FloorOf, so a room that isn't in the table stops the test with an exception instead of slipping
 * through.
 */
using System.Text.RegularExpressions;
using Tumble.Storage;

namespace Tumble.Tests;

public partial class RoomTests
{
    /// <summary>
    /// The index is the floor: Audio (2) may use Maths (0) and Input (2), but not UI (3).
    /// </summary>
    static readonly string[][] floors =
    [
        ["Maths", "Storage"],
        ["Objects", "Time"],
        ["Physics", "Physics2D", "Animation", "Drawing", "Audio", "Input"],
        ["UI", "Video"],
        ["Content"],
    ];

    [GeneratedRegex(@"^using (?:static )?Tumble\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Usings();

    [Fact]
    public void A_room_of_the_engine_knows_only_its_own_floor_and_those_below()
    {
        string engine = Path.GetFullPath(Path.Combine(Folders.Shipped!, "../engine"));
        var faults =
            from file in Directory.EnumerateFiles(engine, "*.cs", SearchOption.AllDirectories)
            let path = Path.GetRelativePath(engine, file)
            let own = FloorOf(path.Split(Path.DirectorySeparatorChar)[0])
            from Match use in Usings().Matches(File.ReadAllText(file))
            where FloorOf(use.Groups[1].Value) > own
            select $"{path} uses {use.Groups[1].Value}";
        Assert.Empty(faults);
    }

    static int FloorOf(string room)
    {
        int floor = Array.FindIndex(floors, f => f.Contains(room, StringComparer.OrdinalIgnoreCase));
        return floor >= 0 ? floor : throw new InvalidOperationException($"The room \"{room}\" has no floor yet");
    }
}
