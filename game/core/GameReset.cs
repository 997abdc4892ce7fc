using System.Reflection;

namespace Hurtle;

/// <summary>
/// Takes all that the game keeps in its process, beside its scenes, back to the start. For tests. Whoever keeps something in a static has a
/// parameterless static <c>Reset</c> that clears it, and is found by that.
/// </summary>
static class GameReset
{
    static readonly Action[] resets =
    [
        .. from type in typeof(GameReset).Assembly.GetTypes()
           where !type.ContainsGenericParameters
           let reset = type.GetMethod("Reset", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, [])
           where reset is not null
           select reset.CreateDelegate<Action>(),
    ];

    public static void Run()
    {
        Device.Current = new Device();
        foreach (var reset in resets)
            reset();
    }
}
