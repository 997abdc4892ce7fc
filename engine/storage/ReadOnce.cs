using System.Collections.Concurrent;

namespace Tumble.Storage;

/// <summary>What is read from files once for the process, by its name. Any thread may ask; who comes second waits for the first.</summary>
sealed class ReadOnce<T>(Func<string, T?> read) where T : class
{
    readonly ConcurrentDictionary<string, Lazy<T?>> known = new();

    public T? this[string name] => known.GetOrAdd(name, static (n, read) => new Lazy<T?>(() => read(n)), read).Value;

    /// <summary>Lets some be read anew when they are next asked for: what was missing may have come since.</summary>
    public void Forget(Predicate<T?> which)
    {
        foreach (var (name, found) in known)
            if (which(found.Value))
                known.TryRemove(name, out _);
    }
}
