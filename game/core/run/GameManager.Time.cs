namespace Hurtle;

/// <summary>Time stamps, timer texts, calls in real time, and the time scale after a jump.</summary>
public sealed partial class GameManager
{
    readonly Dictionary<Action, Routine> invokeAfterCallbackMap = [];

    /// <inheritdoc cref="TimeUtils.GetNowSeconds"/>
    public static int GetNowSeconds() => TimeUtils.GetNowSeconds();

    /// <inheritdoc cref="TimeUtils.GetTimeString"/>
    public static string GetTimeString(int sec) => TimeUtils.GetTimeString(sec);

    /// <inheritdoc cref="TimeUtils.GetTimeStringWithCentyseconds"/>
    public static string GetTimeStringWithCentyseconds(float sec) => TimeUtils.GetTimeStringWithCentyseconds(sec);

    /// <summary>Calls after so many real seconds, at once for none. A second call with the same callback doesn't stop the first.</summary>
    public void InvokeAfter(Action? callback, float time)
    {
        if (callback is null)
            return;
        if (time <= 0.0001f)
            callback();
        else
            invokeAfterCallbackMap[callback] = Run(CallAfter(callback, time));
    }

    public void CancelInvokeAfter(Action callback)
    {
        if (invokeAfterCallbackMap.Remove(callback, out var routine))
            routine.Stop();
    }

    IEnumerator CallAfter(Action callback, float time)
    {
        yield return Wait.RealSeconds(time);
        invokeAfterCallbackMap.Remove(callback);
        callback();
    }

    /// <summary>Back to normal speed once the vehicle is in the air: at once, in the 2D builds gently.</summary>
    public void SetTimescaleAfterJump()
    {
        if (!GameRules.Now.KeepsTimeScaleAfterJump)
            Run(GameRules.Now.SeenFromSide ? EaseTimeScale() : ResetTimeScale());
    }

    static IEnumerator EaseTimeScale()
    {
        do
        {
            Clock.Scale = MathF.Max(Clock.Scale - Clock.UnscaledDelta * 0.66f, 1);
            yield return null;
            if (!inGameplay)
                yield break;
        }
        while (Clock.Scale > 1);
        Clock.Scale = 1;
    }

    static IEnumerator ResetTimeScale()
    {
        Clock.Scale = 1;
        yield return null;
        if (inGameplay && Clock.Scale > 0)   // who has stopped time meanwhile lets it go on himself
            Clock.Scale = 1;
    }
}
