namespace Talvori.Config;

/// <summary>
/// The sections that it takes to receive the next remote patch. No patch reaches them: what one cut off there, no later one could mend.
/// </summary>
public static class Lifeline
{
    static readonly HashSet<string> sections = [ServicesFacadeConfigNode.ConfigKey];

    /// <summary>For those who bring patches, before the configuration is read.</summary>
    public static void Add(string section) => sections.Add(section);

    /// <summary>Takes out of a patch what it may not change.</summary>
    internal static void Spare(PropertyTree patch)
    {
        foreach (string key in patch.Properties.Keys.Concat(patch.PropertyTrees.Keys).Where(LeadsThere).ToArray())
        {
            Log.WarningFormat("A remote patch wants to change \"{0}\", without which no other might arrive: that part of it is left out", key);
            patch.Properties.Remove(key);
            patch.PropertyTrees.Remove(key);
        }
    }

    /// <summary>A key may be a whole path.</summary>
    static bool LeadsThere(string key) => sections.Contains(key.Split(PropertyTree.ConfigTreeSeparatorChar)[0]);
}
