namespace Tumble.Objects;

/// <summary>The names of the 32 layers. What a layer collides with is the physics room's matter.</summary>
public static class Layers
{
    static readonly string[] names = new string[32];

    static Layers() => Reset();

    /// <summary>Names the layers from 0 on; the rest are nameless.</summary>
    public static void Define(IEnumerable<string> inOrder)
    {
        Array.Fill(names, "");
        int i = 0;
        foreach (string name in inOrder)
            names[i++] = name;
    }

    /// <summary>The number of a layer, or -1 for a name that isn't known.</summary>
    public static int Named(string name) => name.Length == 0 ? -1 : Array.IndexOf(names, name);

    /// <summary>The names in use, in the order of their numbers.</summary>
    public static IEnumerable<string> Names => names.Where(static n => n.Length > 0);

    public static string NameOf(int layer) => layer is >= 0 and < 32 ? names[layer] : "";

    /// <summary>The bits of the named layers; unknown names add nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        int mask = 0;
        foreach (string layer in layers)
            if (Named(layer) is >= 0 and var number)
                mask |= 1 << number;
        return mask;
    }

    internal static void Reset() => Define(["Default"]);
}
