namespace Hurtle;

/// <summary>Whether videos of sibling games will do where there is no other. Once they do, they do for the rest of the process.</summary>
public sealed partial class PomkPluginsBinding
{
    const string WaitsForOthersKey = "_GAME_RV_REQUIRE_EXTERNAL_FILL_BEFORE_ALLOWING_CP_FILL";

    /// <summary>Seconds after the start from which on they do in any case.</summary>
    const float LongestWaitForOthers = 50;

    static bool allowRvCpFill;

    /// <summary>Our own games give a video only after the player has watched another one, or has played for a while.</summary>
    public bool m_RV_REQUIRE_EXTERNAL_FILL_BEFORE_ALLOWING_CP_FILL;

    void ReadFill()
    {
        if (allowRvCpFill)
            return;
        m_RV_REQUIRE_EXTERNAL_FILL_BEFORE_ALLOWING_CP_FILL =
            RemoteValue.GetParameter(WaitsForOthersKey, m_RV_REQUIRE_EXTERNAL_FILL_BEFORE_ALLOWING_CP_FILL);
        allowRvCpFill = !m_RV_REQUIRE_EXTERNAL_FILL_BEFORE_ALLOWING_CP_FILL;
        Stop(nameof(AllowFillLater));
        Run(AllowFillLater());
    }

    IEnumerator AllowFillLater()
    {
        while (!allowRvCpFill)
        {
            allowRvCpFill = Clock.Real > LongestWaitForOthers;
            yield return Wait.RealSeconds(1);
        }
    }
}
