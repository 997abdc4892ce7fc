/*
 * Walks the object tree of the open scenes and flattens the fields of the game's own components
 * into text, keyed by path. Add goes down the tree, Read lists an object's fields by reflection,
 * and Write turns a value into text or goes back into Read or itself for what is nested. As only
 * text is kept, a state can still be compared after its scene is gone.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Hurtle.Bench;

/// <summary>What the game's own components in the open scenes hold, as text, by where it is held: two states can be compared.</summary>
static class WorldState
{
    /// <summary>
    /// Bounds the way through nested lists and objects, so that references in a circle come to an
    /// end.
    /// </summary>
    const int Deepest = 3;
    /// <summary>
    /// Read climbs the base types itself, since reflection doesn't hand out a base's private
    /// fields; static ones are left out.
    /// </summary>
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static Dictionary<string, string> Take()
    {
        var state = new Dictionary<string, string>();
        foreach (var scene in Scenes.Open)
            Add(state, "", scene.Roots);
        return state;
    }

    /// <summary>Where two states differ by more than a breath.</summary>
    public static IEnumerable<string> Differences(Dictionary<string, string> one, Dictionary<string, string> other) =>
        one.Keys.Union(other.Keys).Where(key => !IsNear(one.GetValueOrDefault(key), other.GetValueOrDefault(key)));

    /// <summary>
    /// The margin grows with the first number: 100 and 101 are near (1 &lt; 1.1), 100 and 102
    /// aren't. A key missing on one side is null, which doesn't parse, so it differs.
    /// </summary>
    static bool IsNear(string? a, string? b) =>
        a == b || double.TryParse(a, CultureInfo.InvariantCulture, out double x) && double.TryParse(b, CultureInfo.InvariantCulture, out double y) && Math.Abs(x - y) < 0.1 + 0.01 * Math.Abs(x);

    static void Add(Dictionary<string, string> state, string parent, IEnumerable<SceneObject> objects)
    {
        foreach (var namesakes in objects.GroupBy(static o => o.Name))
            foreach (var (i, o) in namesakes.Index())
            {
                // Siblings of one name stay apart: the second "Wheel" under "/Car" becomes
                // "/Car/Wheel#1".
                string path = $"{parent}/{o.Name}{(i > 0 ? $"#{i}" : "")}";
                foreach (var component in o.Components.Where(static c => IsOurs(c.GetType())))
                    Read(state, $"{path}.{component.GetType().Name}", component, 0);
                Add(state, path, o.Children);
            }
    }

    static bool IsOurs(Type type) => type.Assembly == typeof(GameManager).Assembly;

    static void Read(Dictionary<string, string> state, string path, object of, int depth)
    {
        // Stops at the first base class from outside the game; structs are read whatever their
        // assembly.
        for (var type = of.GetType(); type is not null && (IsOurs(type) || type.IsValueType); type = type.BaseType)
            foreach (var field in type.GetFields(Own))
                Write(state, $"{path}.{field.Name}", field.GetValue(of), depth);
    }

    static void Write(Dictionary<string, string> state, string path, object? value, int depth)
    {
        switch (value)
        {
            case null:
                state[path] = "nothing";
                break;
            // Only named, not followed: components are read where they hang in the tree.
            case EngineObject other:
                state[path] = other.OrNull() is null ? "nothing" : $"{other.GetType().Name} {other.Name}";
                break;
            case Delegate many:
                state[path] = $"{many.GetInvocationList().Length} who hear";
                break;
            case IConvertible plain:
                state[path] = Convert.ToString(plain, CultureInfo.InvariantCulture)!;
                break;
            case IList list:
                state[path] = $"{list.Count} things";
                for (int i = 0; i < list.Count && depth < Deepest; i++)
                    Write(state, $"{path}[{i}]", list[i], depth + 1);
                break;
            default:
                if (depth < Deepest)
                    Read(state, path, value, depth + 1);
                break;
        }
    }
}
