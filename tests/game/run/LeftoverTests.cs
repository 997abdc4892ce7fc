/*
 * Searches the static delegates and collections of four assemblies for objects that outlived their
 * scene. The fields are gathered once by reflection; then, for each folder under builds, the test
 * loads Main, unloads what is open except the persistent scene, and looks through the fields with
 * Held. A failure names the field and the type it keeps.
 */
using System.Collections;
using System.Reflection;
using Talvori;
using Talvori.Config;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Run;

/// <summary>"Main" is loaded anew for each run. Whoever stays on a list when he goes is heard, and kept in memory, once more after each.</summary>
public class LeftoverTests : GameTest
{
    /// <summary>
    /// Open generic types are left out because their static fields have no value to read, and
    /// strings because they too are enumerable.
    /// </summary>
    static readonly List<FieldInfo> kept =
    [
        .. from assembly in new[] { typeof(GameManager).Assembly, typeof(SdkReset).Assembly, typeof(Core).Assembly, typeof(EngineObject).Assembly }
           from type in assembly.GetTypes()
           where !type.ContainsGenericParameters && !type.Name.Contains('<')
           from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where typeof(Delegate).IsAssignableFrom(field.FieldType) || typeof(IEnumerable).IsAssignableFrom(field.FieldType) && field.FieldType != typeof(string)
           select field,
    ];

    public static TheoryData<string> Games => [.. Directory.EnumerateDirectories(Path.Combine(GameContent, "builds")).Select(folder => Path.GetFileName(folder)).Order()];

    [Theory, MemberData(nameof(Games))]
    public void Nobody_stays_on_a_list_when_his_scene_goes(string game)
    {
        // The build is chosen before state and config cache are reset, so that LoadMain starts
        // from this game's data.
        Folders.Build = game;
        GameReset.Run();
        ConfigTools.ResetConfigCache();
        LoadMain();
        // Copied into a list first, as unloading changes what is open while the loop runs.
        foreach (var scene in Scenes.Open.Where(scene => scene != Scenes.Persistent).ToList())
            Scenes.Unload(scene);
        Frames(2);

        Assert.Empty(
            from field in kept
            from held in Held(field.GetValue(null))
            where held is EngineObject && !EngineObject.Alive(held)
            select $"{field.DeclaringType!.Name}.{field.Name} keeps {held.GetType().Name}");
    }

    /// <summary>
    /// A delegate gives the targets of its listeners, null for a static one; a collection gives its
    /// items and opens delegates among them. A null field gives nothing.
    /// </summary>
    static IEnumerable<object?> Held(object? by) => by switch
    {
        Delegate listeners => listeners.GetInvocationList().Select(listener => listener.Target),
        IEnumerable many => many.Cast<object?>().SelectMany(one => one is Delegate ? Held(one) : [one]),
        _ => [],
    };
}
