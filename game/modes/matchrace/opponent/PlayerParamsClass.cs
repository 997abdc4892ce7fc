using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>How a racer presents himself.</summary>
public sealed class PlayerParamsClass
{
    public Picture? flag;
    public string nick = "";

    /// <summary>-1 until somebody has asked.</summary>
    int isReady = -1;

    /// <summary>The opponent has a flag and a name. The first answer stays.</summary>
    public bool IsReady
    {
        get
        {
            if (isReady == -1)
                isReady = flag is not null && nick.Length > 0 ? 1 : 0;
            return isReady == 1;
        }
    }
}
