namespace Talvori.Sdks;

/// <summary>A question to somebody who answers in his own time. All who ask meanwhile share the answer; one that nobody waits for is dropped.</summary>
sealed class SharedQuestion<T>
{
    TaskCompletionSource<T>? open;

    public bool IsOpen => open is not null;

    /// <param name="ask">Called unless the question is open already. If it throws, nothing was asked.</param>
    public Task<T> Ask(Action ask)
    {
        if (open is not null)
            return open.Task;
        var asked = open = new TaskCompletionSource<T>();
        try
        {
            ask();
        }
        catch
        {
            open = null;
            throw;
        }
        return asked.Task;
    }

    public void Answer(T answer)
    {
        var asked = open;
        open = null;
        asked?.TrySetResult(answer);
    }
}
