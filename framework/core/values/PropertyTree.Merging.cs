namespace Talvori;

// How patches change a configuration that is in use.
public partial class PropertyTree
{
    /// <summary>
    /// Merges a patch: it adds and overwrites, and takes nothing away, but its text "null" replaces a whole child tree. Nodes that are new
    /// here are shared with the patch from then on. Listeners hear of a changed text once its whole level is merged.
    /// </summary>
    public virtual void Update(PropertyTree patch)
    {
        var changed = new List<(SmartProperty<string> Property, string Before)>();
        disableEvents = true;
        try
        {
            foreach (var (key, tree) in patch.PropertyTrees)
                Merge(key, tree);
            foreach (var (key, property) in patch.Properties)
                Merge(key, property, changed);
        }
        finally
        {
            disableEvents = false;
        }
        foreach (var (property, before) in changed)
            property.SendUpdateEvent(before);
        OnObjectChanged();
    }

    void Merge(string key, PropertyTree patch)
    {
        if (FindTree(key, warns: false) is { } own)
        {
            own.Update(patch);
            return;
        }
        Properties.Remove(key);
        PropertyTrees.Add(key, patch);
    }

    void Merge(string key, SmartProperty<string> patch, List<(SmartProperty<string>, string)> changed)
    {
        if (FindTree(key, warns: false) is not null)
        {
            if (patch.Value != "null")
            {
                Log.Warning("The change from PropertyTree to Property is not supported for values other than 'null'!");
                return;
            }
            PropertyTrees.Remove(key);
            Properties[key] = patch;
            return;
        }
        if (GetProperty(key) is not { } own)
        {
            Properties.Add(key, patch);
            return;
        }
        string before = own.Value;
        if (own.Update(patch.Value))
            changed.Add((own, before));
    }
}
