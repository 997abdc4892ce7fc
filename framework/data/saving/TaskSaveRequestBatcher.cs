/*
 * Runs the callback once a delay on the clock's provider has passed, unless the returned action
 * cancels it first.
 */
using Talvori.Data;
using Tumble.Time;

/// <summary>Waits in a task. The configuration names it, without a namespace.</summary>
public sealed class TaskSaveRequestBatcher : SaveRequestBatcher
{
    protected override Action CallAfter(float seconds, Action callback)
    {
        var cancellation = new CancellationTokenSource();
        _ = Wait();
        return cancellation.Cancel;

        async Task Wait()
        {
            try
            {
                await Task.Delay(TimeSpan.FromSeconds(seconds), Clock.Provider, cancellation.Token);
            }
            catch (OperationCanceledException)
            {
                // The batch has been taken by another call, so calling back now could start a
                // newer one too early.
                return;
            }
            callback();
        }
    }
}
