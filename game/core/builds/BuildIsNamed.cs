using Tumble.Content;

namespace MultiProject;

/// <summary>Every build says which game and which version it is.</summary>
sealed class BuildIsNamed : IBuildRule
{
    public IEnumerable<string> Ask()
    {
        MultiProjectTypeConfig.Reset();
        Hurtle.VersionInfo.Reset();
        _ = (MultiProjectTypeConfig.Instance, Hurtle.VersionInfo.Instance);   // they log what they can't read
        if (Folders.Build.Length > 0 && MultiProjectTypeConfig.Instance is null)
            yield return "MultiProjectTypeConfig.json is missing";
    }
}
