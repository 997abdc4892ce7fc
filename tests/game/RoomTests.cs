using System.Text.RegularExpressions;
using Tumble.Storage;

namespace Hurtle.Tests;

/// <summary>
/// Each folder of "game/" is a room with a namespace of its own. A room knows those below it; new ways to play stand on top, and the game knows
/// none of them, so each can come and go alone.
/// </summary>
public partial class RoomTests
{
    /// <summary>From the ground up, with the names of their folders.</summary>
    static readonly (string Folder, string Name)[] floors =
    [
        ("core", "Hurtle"), ("audio", "Audio"), ("services", "Services"), ("results", "Results"), ("ragdoll", "Ragdolls"), ("camera", "Cameras"),
        ("level", "Levels"), ("vehicles", "Vehicles"), ("screens", "Screens"), ("rewards", "Rewards"), ("modes", "Modes"),
    ];

    /// <summary>
    /// How many files of a room look up to one above it. A number may only get smaller: whoever mends one writes the smaller
    /// number here, and in the end takes out the line.
    /// </summary>
    static readonly Dictionary<string, int> looksUp = new()
    {
        ["core > Audio"] = 8, ["core > Services"] = 8, ["core > Results"] = 4, ["core > Ragdolls"] = 2, ["core > Cameras"] = 5, ["core > Levels"] = 3,
        ["core > Vehicles"] = 4, ["core > Screens"] = 6, ["core > Rewards"] = 2, ["audio > Ragdolls"] = 2, ["audio > Levels"] = 2,
        ["audio > Vehicles"] = 3, ["audio > Rewards"] = 1, ["services > Screens"] = 1, ["results > Ragdolls"] = 1, ["results > Levels"] = 3,
        ["results > Vehicles"] = 3, ["results > Screens"] = 1, ["results > Rewards"] = 1, ["ragdoll > Cameras"] = 6, ["ragdoll > Levels"] = 11,
        ["ragdoll > Vehicles"] = 8, ["camera > Levels"] = 6, ["camera > Vehicles"] = 2,
        ["level > Vehicles"] = 1, ["vehicles > Screens"] = 4, ["screens > Rewards"] = 1,
    };

    [GeneratedRegex(@"^using (?:static )?Hurtle\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Usings();

    [GeneratedRegex(@"\b(Hurtle\.)?Modes\.\w")]
    private static partial Regex Modes();

    [GeneratedRegex(@"^namespace Hurtle(?:\.(\w+))?", RegexOptions.Multiline)]
    private static partial Regex Namespaces();

    [Fact]
    public void No_more_files_look_up_to_the_rooms_above_them_than_did()
    {
        var found = (from file in Files()
                     let own = FloorOf(file)
                     from above in Usings().Matches(File.ReadAllText(file)).Select(use => use.Groups[1].Value).Distinct()
                     where Array.FindIndex(floors, f => f.Name == above) > own
                     group Path.GetFileName(file) by $"{floors[own].Folder} > {above}").ToDictionary(g => g.Key, g => g.Order().ToArray());
        var faults =
            from way in found
            let known = looksUp.GetValueOrDefault(way.Key)
            where way.Value.Length > known
            select $"{way.Key}: {way.Value.Length} files, but {known} are known: {string.Join(" ", way.Value)}";
        Assert.Empty(faults);
    }

    [Fact]
    public void The_game_knows_none_of_the_ways_to_play()
    {
        var faults =
            from file in Files()
            where floors[FloorOf(file)].Folder != "modes"
            from Match use in Modes().Matches(File.ReadAllText(file))
            select $"{file} uses {use.Value}";
        Assert.Empty(faults);
    }

    /// <summary>Names that content, stores or callers know from elsewhere keep theirs.</summary>
    [Fact]
    public void What_lies_in_a_room_has_its_namespace()
    {
        var faults =
            from file in Files()
            let room = floors[FloorOf(file)]
            let name = Namespaces().Match(File.ReadAllText(file))
            where name.Success && name.Groups[1].Value != (room.Folder == "core" ? "" : room.Name)
            select $"{file}: {name.Value}";
        Assert.Empty(faults);
    }

    static int FloorOf(string file)
    {
        string room = Path.GetRelativePath(Game, file).Split(Path.DirectorySeparatorChar)[0];
        int floor = Array.FindIndex(floors, f => f.Folder == room);
        return floor >= 0 ? floor : throw new InvalidOperationException($"The room \"{room}\" has no floor yet");
    }

    static string Game => Path.GetFullPath(Path.Combine(Folders.Shipped!, "../game"));

    static IEnumerable<string> Files() => Directory.EnumerateFiles(Game, "*.cs", SearchOption.AllDirectories);
}
