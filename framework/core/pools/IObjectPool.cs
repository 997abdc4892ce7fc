namespace Talvori;

/// <summary>Keeps what was released for the next who asks, in place of making it anew.</summary>
public interface IObjectPool<T>
{
    /// <summary>How many objects the pool has made and still knows.</summary>
    int Count { get; }

    /// <summary>How many objects are handed out.</summary>
    int Active { get; }

    /// <summary>How many objects wait to be handed out.</summary>
    int Inactive { get; }

    /// <summary>A release beyond it destroys the element; 0 sets no limit.</summary>
    uint MaximumInactiveElements { get; set; }

    T Get();

    /// <summary>Does nothing for what the pool didn't hand out, or has back already.</summary>
    void Release(T element);

    /// <summary>Destroys the objects that wait to be handed out.</summary>
    void Clear();

    /// <summary>Makes elements until so many wait.</summary>
    void Populate(uint size);
}
