namespace Talvori;

/// <summary>
/// A document: texts and child trees under keys, in the order in which they came. Configuration and JSON are read into it. Look-ups take
/// a path such as "audio/volumes"; additions and removals take a key as it is, '/' included.
/// </summary>
[FormerlyKnownAs("Talvori.Data.PropertyTree")]
[FormerlyKnownAs("Talvori.Data.Container")]
public partial class PropertyTree
{
    public const char ConfigTreeSeparatorChar = '/';

    bool disableEvents;

    /// <summary>
    /// Raised when something was added or removed in this object, or a patch was merged. Changes further down are told by the objects there.
    /// </summary>
    public event Action? ObjectChanged;

    /// <summary>The texts of this level.</summary>
    public OrderedMap<SmartProperty<string>> Properties { get; set; } = new();

    public OrderedMap<PropertyTree> PropertyTrees { get; set; } = new();

    /// <summary>Whether the tree stands for a list: its keys are then "0", "1", "2" ...</summary>
    public bool HasSequentialLayout { get; set; }

    public bool ContainsKey(string key) => ContainsPropertyKey(key) || ContainsPropertyTreeKey(key);

    public bool ContainsPropertyKey(string key) =>
        Split(key, out string head, out string rest)
            ? PropertyTrees.TryGetValue(head, out var child) && child.ContainsPropertyKey(rest)
            : Properties.ContainsKey(key);

    public bool ContainsPropertyTreeKey(string key)
    {
        if (PropertyTrees.Count == 0)
            return false;
        return Split(key, out string head, out string rest)
            ? PropertyTrees.TryGetValue(head, out var child) && child.ContainsPropertyTreeKey(rest)
            : PropertyTrees.ContainsKey(key);
    }

    public SmartProperty<string>? GetProperty(string key)
    {
        if (Properties.TryGetValue(key, out var property))
            return property;
        return Split(key, out string head, out string rest) && PropertyTrees.TryGetValue(head, out var child) ? child.GetProperty(rest) : null;
    }

    /// <summary>Adds the text, and the trees on the way to it, if it isn't there yet.</summary>
    public SmartProperty<string> GetProperty(string key, string defaultValue)
    {
        if (Properties.TryGetValue(key, out var property))
            return property;
        if (!Split(key, out string head, out string rest))
            return AddProperty(key, defaultValue) ?? new SmartProperty<string>(defaultValue);
        if (!PropertyTrees.TryGetValue(head, out var child))
            AddPropertyTree(head, child = new PropertyTree());
        return child.GetProperty(rest, defaultValue);
    }

    public PropertyTree? GetPropertyTree(string key) => FindTree(key, warns: true);

    /// <summary>Adds a text below a key. Null if the key is taken.</summary>
    public SmartProperty<string>? AddProperty(string key, string value)
    {
        var property = new SmartProperty<string>(value);
        return TryAddProperty(key, property) ? property : null;
    }

    public void AddProperty(string key, SmartProperty<string> property) => TryAddProperty(key, property);

    /// <summary>Sets the text at a path, or adds one under the key as it is.</summary>
    public SmartProperty<string>? AddOrUpdateProperty(string key, string value)
    {
        if (IsNull(key))
            return null;
        if (GetProperty(key) is not { } property)
            return AddProperty(key, value);
        property.Value = value;
        Changed();
        return property;
    }

    public void AddPropertyTree(string key, PropertyTree tree)
    {
        if (IsNull(key))
            return;
        if (ContainsPropertyKey(key) || !PropertyTrees.TryAdd(key, tree))
            Exceptions.Throw(new ArgumentException($"A property tree with the same key '{key}' already exists in the property tree."));
        else
            Changed();
    }

    public bool RemoveProperty(string key) => !IsNull(key) && Removed(Properties.Remove(key));

    public bool RemovePropertyTree(string key) => !IsNull(key) && Removed(PropertyTrees.Remove(key));

    /// <summary>Tells the listeners of this tree.</summary>
    public virtual void OnObjectChanged() => ObjectChanged?.Invoke();

    PropertyTree? FindTree(string key, bool warns)
    {
        if (PropertyTrees.TryGetValue(key, out var tree))
            return tree;
        if (!Split(key, out string head, out string rest))
            return null;
        if (PropertyTrees.TryGetValue(head, out var child))
            return child.FindTree(rest, warns);
        if (warns)
            Log.WarningFormat("Requested path {0} cannot be resolved in property tree ", key);
        return null;
    }

    bool TryAddProperty(string key, SmartProperty<string> property)
    {
        if (IsNull(key))
            return false;
        if (ContainsPropertyTreeKey(key) || !Properties.TryAdd(key, property))
        {
            Exceptions.Throw(new ArgumentException($"A property with the same key '{key}' already exists in the property tree. " +
                "Consider using AddOrUpdateProperty method if you want different behaviour."));
            return false;
        }
        Changed();
        return true;
    }

    bool Removed(bool wasThere)
    {
        if (wasThere)
            Changed();
        return wasThere;
    }

    void Changed()
    {
        if (!disableEvents)
            OnObjectChanged();
    }

    static bool IsNull(string? key)
    {
        if (key is not null)
            return false;
        Exceptions.Throw(new ArgumentNullException(nameof(key)));
        return true;
    }

    static bool Split(string path, out string head, out string rest)
    {
        int slash = path.IndexOf(ConfigTreeSeparatorChar);
        head = slash < 0 ? path : path[..slash];
        rest = slash < 0 ? "" : path[(slash + 1)..];
        return slash >= 0;
    }
}
