/*
 * Gives the configuration tests a section whose initial values are known, so that they can tell a
 * kept default from a value that was read or patched.
 */
using Talvori.Config;

namespace Talvori.Tests.Configuration;

public enum Taste { Sweet, Sour }

/// <summary>A section with a field of each kind.</summary>
public sealed class Kitchen : ConfigNode
{
    public int cooks = 2;
    /// <summary>
    /// Not the enum's zero value, so a default that got lost shows as Sweet.
    /// </summary>
    public Taste taste = Taste.Sour;
    public string? dish = "soup";
    public List<int> tables = [4, 6];
    public int[] ovens = [200];
    public Dictionary<string, float> prices = new() { ["soup"] = 3.5f };
    public Chef chef = new();
    public List<Chef> helpers = [];

    public override string Key => "kitchen";

    public sealed class Chef
    {
        public string name = "Ada";
        public int stars = 1;
    }
}
