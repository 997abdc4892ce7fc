using Talvori.Config;

namespace Talvori;

public sealed class ActivityConfig : ConfigNode
{
    public const string ConfigKey = "activityConfig";

    /// <summary>The state of the state machine in which the application is busy.</summary>
    public string activityStateKey = "activity";

    public override string Key => ConfigKey;
}
