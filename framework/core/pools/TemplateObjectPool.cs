/*
 * Pools copies of a scene object and lets callbacks follow each copy through its life: created,
 * taken, returned, about to be destroyed. The bookkeeping is the base class's; here a copy is
 * cloned, placed, hung below the parent and scaled. The generic variant keeps the same pool of
 * objects and only translates at its edges: it wraps callbacks for a component into callbacks for
 * the object, and finds the component again when a copy is handed out.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori;

/// <summary>
/// A pool of copies of a template. It neither switches them on nor off: the callbacks may. A missing template is a programming error; the
/// copies are then empty objects.
/// </summary>
public class TemplateObjectPool : BaseObjectPool<SceneObject>
{
    readonly SceneObject? template;
    readonly Transform? parent;
    readonly bool applyScale;
    readonly Action<SceneObject>? objectCreated, willDestroyObject, objectTaken, objectReturned;

    /// <param name="parent">Copies hang below it.</param>
    /// <param name="applyScale">Whether a copy takes the template's scale relative to the parent, in place of that in the world.</param>
    public TemplateObjectPool(
        SceneObject? template, SceneObject? parent = null, bool applyScale = false, Action<SceneObject>? objectCreated = null,
        Action<SceneObject>? willDestroyObject = null, Action<SceneObject>? objectTaken = null, Action<SceneObject>? objectReturned = null)
    {
        if (template == null)
            Exceptions.Throw(new ArgumentException("TemplateObjectPool requires template that is not a null reference."));
        // The constructor only stores what it gets; the first copy is made by Get or Populate.
        this.template = template.OrNull();
        this.parent = parent.OrNull()?.Transform;
        this.applyScale = applyScale;
        this.objectCreated = objectCreated;
        this.willDestroyObject = willDestroyObject;
        this.objectTaken = objectTaken;
        this.objectReturned = objectReturned;
    }

    /// <param name="path">The template as a resource.</param>
    public TemplateObjectPool(
        string path, SceneObject? parent = null, bool applyScale = false, Action<SceneObject>? objectCreated = null,
        Action<SceneObject>? willDestroyObject = null, Action<SceneObject>? objectTaken = null, Action<SceneObject>? objectReturned = null)
        : this(Load(path), parent, applyScale, objectCreated, willDestroyObject, objectTaken, objectReturned) { }

    /// <summary>
    /// Static, because the constructors that take a path call it before there is an instance. A
    /// null result goes on to the constructor that takes a template, whose own check then applies.
    /// </summary>
    protected static SceneObject? Load(string path)
    {
        var template = Resources.Template(path);
        if (template is null)
            Exceptions.Throw(new ArgumentException($"Resource Load Exception. The resource under {path} can't be found!"));
        return template;
    }

    protected override SceneObject CreateElement()
    {
        var copy = template is null ? new SceneObject() : template.Clone();
        copy.Transform.Place(Vector3.Zero, Quaternion.Identity);
        // The parent may have been destroyed since the pool was made; the copy is then not
        // attached to it.
        if (EngineObject.Alive(parent))
            copy.SetParent(parent.Object);
        // Has to follow SetParent, so that the scale counts relative to the new parent: a template
        // scale of 2 below a parent scaled by 3 gives 6 in the world.
        if (applyScale && template is not null)
            copy.Transform.LocalScale = template.Transform.LocalScale;
        // Comes last, so the callback sees the copy placed, attached and scaled. For copies made
        // by Populate it runs before anybody has taken them.
        objectCreated?.Invoke(copy);
        return copy;
    }

    protected override void DestroyElement(SceneObject element)
    {
        // The callback needs the element before it is destroyed. On a release beyond the maximum,
        // objectReturned has run already. Waiting copies that somebody else destroyed are dropped
        // by Get without this call.
        willDestroyObject?.Invoke(element);
        EngineObject.Destroy(element);
    }

    protected override void OnObjectTaken(SceneObject element) => objectTaken?.Invoke(element);
    protected override void OnObjectReturned(SceneObject element) => objectReturned?.Invoke(element);
}

/// <summary>A <see cref="TemplateObjectPool"/> for those who work with one component of the template.</summary>
public class TemplateObjectPool<T> : TemplateObjectPool where T : Component
{
    public TemplateObjectPool(
        SceneObject? template, SceneObject? parent = null, bool applyScale = false, Action<T>? objectCreated = null,
        Action<T>? willDestroyObject = null, Action<T>? objectTaken = null, Action<T>? objectReturned = null)
        : base(template, parent, applyScale, OfObject(objectCreated), OfObject(willDestroyObject), OfObject(objectTaken), OfObject(objectReturned))
    {
        // Runs after the base constructor, which makes no copies, so a template without the
        // component is reported before a wrapped callback can meet one.
        if (template.OrNull()?.Get<T>() is null)
            Exceptions.Throw(new ArgumentException(
                $"TemplateObjectPool<{typeof(T).Name}> requires component of {typeof(T).Name} type attached to template. Validate "));
    }

    public TemplateObjectPool(
        T? template, SceneObject? parent = null, bool applyScale = false, Action<T>? objectCreated = null,
        Action<T>? willDestroyObject = null, Action<T>? objectTaken = null, Action<T>? objectReturned = null)
        : this(template.OrNull()?.Object, parent, applyScale, objectCreated, willDestroyObject, objectTaken, objectReturned) { }

    public TemplateObjectPool(
        string path, SceneObject? parent = null, bool applyScale = false, Action<T>? objectCreated = null,
        Action<T>? willDestroyObject = null, Action<T>? objectTaken = null, Action<T>? objectReturned = null)
        : this(Load(path), parent, applyScale, objectCreated, willDestroyObject, objectTaken, objectReturned) { }

    /// <summary>
    /// Hides the base method and doesn't override it: a call through TemplateObjectPool or
    /// IObjectPool returns the SceneObject. The component is looked up at each call.
    /// </summary>
    public new T Get() => base.Get().Get<T>()!;

    /// <summary>
    /// The list of those in use holds objects, so the component's object is what gets released.
    /// </summary>
    public void Release(T component) => Release(component.Object);

    /// <summary>
    /// A missing callback stays null, which spares the base class the call and the search for the
    /// component.
    /// </summary>
    static Action<SceneObject>? OfObject(Action<T>? callback) => callback is null ? null : o => callback(o.Get<T>()!);
}
