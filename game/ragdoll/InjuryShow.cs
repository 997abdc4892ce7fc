namespace Hurtle.Ragdolls;

/// <summary>How a break is shown, in real time: the game nearly stands still, and what is broken flashes.</summary>
static class InjuryShow
{
    /// <summary>Change of the time scale in a real second: into the slow motion, and out of it, there from no less than this.</summary>
    const float Fall = 60, Rise = 15, LeastRising = 0.2f;

    /// <param name="floor">The time scale at which it holds.</param>
    /// <param name="hold">Real seconds.</param>
    /// <param name="ended">Called as the game speeds up again.</param>
    public static IEnumerator SlowMotion(float floor, float hold, Action? ended = null)
    {
        float scale = Clock.Scale;
        yield return null;
        while (scale > floor)
        {
            GameRun.SetPace(scale = Math.Clamp(scale - Clock.UnscaledDelta * Fall, floor, 1));
            if (scale > floor)
                yield return null;
        }
        GameRun.SetPace(floor);
        yield return Wait.RealSeconds(hold);
        ended?.Invoke();
        scale = Clock.Scale;
        while (scale < 1)
        {
            GameRun.SetPace(scale = Math.Clamp(scale + Clock.UnscaledDelta * Rise, LeastRising, 1));
            yield return null;
        }
        GameRun.SetPace(1);
    }

    /// <summary>Red and back, faster and faster; a won run ends it at once.</summary>
    /// <param name="seconds">Real ones, about.</param>
    public static IEnumerator Flash(float seconds, Action<bool> show)
    {
        for (float left = seconds; left > 0 && !GameRun.Now.IsFinished;)
        {
            float interval = 0.15f - 0.1f * Math.Clamp(1 - left / 3, 0, 1);
            show(true);
            yield return UntilWon(1.3f * interval);
            show(false);
            if (GameRun.Now.IsFinished)
                yield break;
            yield return UntilWon(interval);
            left -= 2.2f * interval;
        }
    }

    static WaitObject UntilWon(float seconds)
    {
        var wait = Wait.RealSeconds(seconds);
        return Wait.Until(() => GameRun.Now.IsFinished || !wait.KeepWaiting);
    }
}
