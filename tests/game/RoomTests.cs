using System.Text.RegularExpressions;

namespace Hurtle.Tests;

/// <summary>New ways to play know the game; the game knows none of them, so each can come and go alone.</summary>
public partial class RoomTests
{
    /// <summary>Folders of "game/" with doors: what lies in them is named nowhere else.</summary>
    static readonly string[] rooms = ["modes", "siblings"];

    [GeneratedRegex(@"\b(Hurtle\.)?(Modes|Siblings)\.\w")]
    private static partial Regex Doors();

    [Fact]
    public void The_game_knows_none_of_the_rooms_that_stand_on_it()
    {
        string game = FindGame();
        var faults =
            from file in Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            let path = Path.GetRelativePath(game, file)
            where !rooms.Contains(path.Split(Path.DirectorySeparatorChar)[0])
            from Match use in Doors().Matches(File.ReadAllText(file))
            select $"{path} uses {use.Value}";
        Assert.Empty(faults);
    }

    [Fact]
    public void What_lies_in_a_room_has_its_namespace()
    {
        string game = FindGame();
        var faults =
            from room in rooms
            where Directory.Exists(Path.Combine(game, room))
            from file in Directory.EnumerateFiles(Path.Combine(game, room), "*.cs", SearchOption.AllDirectories)
            where !Regex.IsMatch(File.ReadAllText(file), $@"^namespace Hurtle\.{room}\b", RegexOptions.Multiline | RegexOptions.IgnoreCase)
            select Path.GetRelativePath(game, file);
        Assert.Empty(faults);
    }

    static string FindGame()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, "game", "Hurtle.Game.csproj")))
                return Path.Combine(at.FullName, "game");
        throw new DirectoryNotFoundException("game");
    }
}
