using System.Globalization;

namespace Hurtle.Levels;

/// <summary>
/// Which things of the levels are gone for good. A thing is known by its place in its scene, so those of one path share one fate, and who
/// renames a parent brings them back.
/// </summary>
static class GoneForGood
{
    const string Key = "GameElementHelper_Collide_";

    /// <summary>"Level/Wall//Brick", or "/Brick" at the top of a scene: players' files know the number of this text.</summary>
    public static string PathOf(SceneObject thing) => thing.Parent is { } parent ? $"{parent.Path[1..]}//{thing.Name}" : "/" + thing.Name;

    public static int KeyOf(SceneObject thing) => TextHash.Of(PathOf(thing));

    public static bool Has(int key) => Prefs.GetInt(NameOf(key)) != 0;

    /// <param name="by">Says who took it away; any number but 0 will do.</param>
    public static void Add(int key, int by) => Prefs.SetInt(NameOf(key), by);

    public static void Forget(int key) => Prefs.Delete(NameOf(key));

    static string NameOf(int key) => Key + key.ToString(CultureInfo.InvariantCulture);
}
