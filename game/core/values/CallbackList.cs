namespace Utils;

/// <summary>
/// Callbacks of a scene's manager. Made with it and never cleared, so that who comes before the manager is created is heard too.
/// Callbacks may come and go while they run; those of destroyed objects are skipped.
/// </summary>
public sealed class CallbackList
{
    Action? callbacks;

    public void Add(Action callback) => callbacks += callback;
    public void Remove(Action callback) => callbacks -= callback;
    public void Invoke() => Events.Raise(callbacks);
}

/// <inheritdoc cref="CallbackList"/>
public sealed class CallbackList<T>
{
    Action<T>? callbacks;

    public void Add(Action<T> callback) => callbacks += callback;
    public void Remove(Action<T> callback) => callbacks -= callback;
    public void Invoke(T value) => Events.Raise(callbacks, value);
}
