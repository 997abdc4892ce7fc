using Tumble.Objects;

namespace Talvori;

/// <summary>A pool of components that live side by side on one object of the scene.</summary>
public class ComponentObjectPool<T> : ObjectPool<T> where T : Component, new()
{
    public ComponentObjectPool() => Root = new SceneObject(GetType().Name + "Root");

    protected SceneObject Root { get; }

    protected override T CreateElement() => Root.Add<T>();
    protected override void DestroyElement(T element) => EngineObject.Destroy(element);
}
