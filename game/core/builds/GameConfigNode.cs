using Talvori.Config;

namespace MultiProject;

/// <summary>Base of configuration sections that a build can switch off.</summary>
public abstract class GameConfigNode : ConfigNode
{
    public bool EnableByDefault = true;
}
