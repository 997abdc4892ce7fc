/*
 * Lends out elements and takes them back. Get moves one from the stack of waiting elements, or a
 * new one, to the list of those in use; Release moves it back or destroys it. Derived classes
 * supply the making and destroying, and can hook into both moves.
 */
using Tumble.Objects;

namespace Talvori;

/// <summary>The bookkeeping of a pool; how its elements are made and destroyed is up to the derived ones.</summary>
public abstract class BaseObjectPool<T> : IObjectPool<T>
{
    readonly Stack<T> stack = [];
    readonly List<T> objectsInUse = [];

    public int Count => Active + Inactive;
    public int Active => objectsInUse.Count;
    public int Inactive => stack.Count;
    public uint MaximumInactiveElements { get; set; }

    public virtual T Get()
    {
        var element = TakeWaiting(out var waiting) ? waiting : CreateElement();
        objectsInUse.Add(element);
        OnObjectTaken(element);
        return element;
    }

    public virtual void Release(T element)
    {
        if (!objectsInUse.Remove(element))
            return;
        // Inactive is counted before the push: with a maximum of 2 and 2 waiting, 2 < 2 fails and
        // the element is destroyed.
        bool isWanted = EngineObject.Alive(element) && (MaximumInactiveElements == 0 || Inactive < MaximumInactiveElements);
        if (isWanted)
            stack.Push(element);
        // Also runs for an element that isn't kept, and before DestroyElement gets it.
        OnObjectReturned(element);
        if (!isWanted)
            DestroyElement(element);
    }

    public virtual void Clear()
    {
        // Elements in use stay in their list and can still be released afterwards.
        while (stack.TryPop(out var element))
            DestroyElement(element);
    }

    public virtual void Populate(uint size)
    {
        while (Inactive < size)
            stack.Push(CreateElement());
    }

    protected abstract T CreateElement();
    protected abstract void DestroyElement(T element);
    protected virtual void OnObjectTaken(T element) { }
    protected virtual void OnObjectReturned(T element) { }

    /// <summary>The last that was released, passing over those that somebody destroyed in the meantime.</summary>
    bool TakeWaiting([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T element)
    {
        while (stack.TryPop(out element))
            if (EngineObject.Alive(element))
                return true;
        return false;
    }
}
