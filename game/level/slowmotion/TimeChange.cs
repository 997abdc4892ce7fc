namespace Hurtle.Levels;

/// <summary>The time scale on its way between slow motion before a goal and normal speed.</summary>
static class TimeChange
{
    /// <summary>By how much it changes in a second of real time: on the way down, and up again, before and after the win.</summary>
    public const float Fall = 80, Rise = 4, RiseAfterWin = 1;

    const float Slowest = 0.2f;

    public static IEnumerator By(float speed)
    {
        float scale = Clock.Scale, goal = speed < 0 ? Slowest : 1;
        while (scale != goal)
        {
            scale = Math.Clamp(scale + speed * Clock.UnscaledDelta, Slowest, 1);
            GameRun.SetPace(scale);
            yield return null;
        }
    }
}
