using Tumble.Content;

namespace Hurtle;

/// <summary>Makes the game's types known by name to scenes, configuration and stored data.</summary>
public static class GameTypes
{
    /// <summary>
    /// Does it, before the framework's types are known: so the game's services start first where the order is open. Twice does no harm.
    /// </summary>
    public static void Register() => TypeRegistry.Add(typeof(GameTypes).Assembly, static _ => "Game");
}
