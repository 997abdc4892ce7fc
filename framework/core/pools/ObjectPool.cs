namespace Talvori;

/// <summary>A pool of anything, made, reset and destroyed by callbacks.</summary>
/// <param name="resetter">Called with each element that comes back.</param>
public class ObjectPool<T>(Func<T>? creator, Action<T>? destructor = null, Action<T>? resetter = null) : BaseObjectPool<T>
{
    public ObjectPool(Func<T>? creator, Action<T>? destructor, uint initialSize) : this(creator, destructor, null, initialSize) { }

    public ObjectPool(Func<T>? creator, Action<T>? destructor, Action<T>? resetter, uint initialSize) : this(creator, destructor, resetter) =>
        Populate(initialSize);

    protected ObjectPool() : this(null) { }

    protected override T CreateElement() => creator is null ? Activator.CreateInstance<T>() : creator();
    protected override void DestroyElement(T element) => destructor?.Invoke(element);
    protected override void OnObjectReturned(T element) => resetter?.Invoke(element);
}
