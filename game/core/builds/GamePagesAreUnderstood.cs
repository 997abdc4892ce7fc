using Tumble.Content;

namespace MultiProject;

/// <summary>Each game's page, and each kind of game, names only rules that there are.</summary>
sealed class GamePagesAreUnderstood : IBuildRule
{
    public IEnumerable<string> Ask()
    {
        foreach (string page in ContentFiles.All("games", "*.json"))
            Resources.Load<GameRules>(Path.ChangeExtension(page, null));   // it logs what it can't read
        return [];
    }
}
