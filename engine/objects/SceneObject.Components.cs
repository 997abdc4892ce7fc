namespace Tumble.Objects;

/// <summary>Its components, and the ways to find others from here.</summary>
public sealed partial class SceneObject
{
    public T Add<T>() where T : Component, new() => Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    T Attach<T>(T component) where T : Component
    {
        component.Object = this;
        components.Add(component);
        if (isBorn && activeInTree)
            Lifecycle.Wake(component);
        return component;
    }

    /// <summary>The first living component of the type (a class or an interface), or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted && !component.IsGone)
                return wanted;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && !component.IsGone)
                return component;
        return null;
    }

    /// <summary>The first on the object itself or below it, parents before children.</summary>
    public T? InChildren<T>(bool inactiveToo = false) where T : class
    {
        if (IsGone || !inactiveToo && !activeInTree)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.InChildren<T>(inactiveToo) is { } found)
                return found;
        return null;
    }

    /// <summary>Adds all on the object itself and below it to the list, parents before children.</summary>
    public void AllInChildren<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        if (IsGone || !inactiveToo && !activeInTree)
            return;
        foreach (var component in components)
            if (component is T wanted && !component.IsGone)
                found.Add(wanted);
        foreach (var child in children)
            child.AllInChildren(found, inactiveToo);
    }

    public List<T> AllInChildren<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        AllInChildren(found, inactiveToo);
        return found;
    }

    /// <summary>The nearest, on the object itself or upwards.</summary>
    public T? InParents<T>() where T : class
    {
        for (SceneObject? o = this; o is not null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The object at a path of names below this one, such as "Panel/Title"; null if there is none.</summary>
    public SceneObject? Below(string path)
    {
        var at = this;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            var next = name == ".." ? at.Parent : at.children.Find(c => c.Name == name && !c.IsGone);
            if (next is null)
                return null;
            at = next;
        }
        return at;
    }
}
