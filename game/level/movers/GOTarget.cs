namespace Hurtle.Levels;

/// <summary>A place with a name, for what follows it from another scene or template.</summary>
public sealed class GOTarget : Component
{
    public string key = "";

    /// <summary>The first of that name, also on an inactive object; null if there is none.</summary>
    public static Transform? FindTarget(string key) => Find.All<GOTarget>(inactiveToo: true).Find(t => t.key == key)?.Transform;
}
