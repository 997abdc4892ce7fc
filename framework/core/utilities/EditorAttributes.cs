/*
 * Declares attributes that only carry data; whoever reads them has to act on the settings.
 * SelectorAttribute and AssetPathAttribute hold the settings for choices and for paths, and their
 * subclasses add none, so it is the attribute's type that tells the kinds apart. The remaining
 * attributes are bare marks without state.
 */
using Tumble.Objects;

namespace Talvori;

// What configuration fields say to tools that edit them. The running game never looks.

/// <summary>The field takes one of a list of values.</summary>
public abstract class SelectorAttribute : Attribute
{
    public abstract IEnumerable<string> Elements { get; }
    /// <summary>
    /// Empty unless a subclass overrides it, whereas Elements must be supplied by each concrete
    /// selector.
    /// </summary>
    public virtual IEnumerable<string> InsertElements => [];

    public bool DisplayLabel { get; set; } = true;
    public bool AllowEmpty { get; set; }
    public bool AllowManualInput { get; set; }
    public bool AllowSearch { get; set; } = true;
    public bool SearchCaseSensitive { get; set; }
    public string EmptyLabel { get; set; } = "<Empty>";
    public string UndefinedItemsWarning { get; set; } = "No items found";
}

/// <summary>The field holds the path of an asset.</summary>
public class AssetPathAttribute : Attribute
{
    public Type ObjectType { get; set; } = typeof(EngineObject);
    public bool ConsumeDragAndDropEvent { get; set; } = true;
    public bool IncludeExtension { get; set; } = true;
    public string? StripFromPath { get; set; }
    public string[]? SearchedDirectories { get; set; }
    public bool AllowEmpty { get; set; }
    public bool AllowSearch { get; set; } = true;
}

/// <summary>
/// Inherits the defaults above: the extension is included and an empty path isn't allowed until the
/// field says otherwise.
/// </summary>
public sealed class DirectoryPathAttribute : AssetPathAttribute;
public sealed class StreamingAssetsPathAttribute : AssetPathAttribute;
public class ResourceObjectPathAttribute : AssetPathAttribute;
/// <summary>
/// Being a ResourceObjectPathAttribute too, it is also found by a search for that base.
/// </summary>
public sealed class ResourceTemplatePathAttribute : ResourceObjectPathAttribute;

public sealed class SceneSelectorAttribute : SelectorAttribute
{
    public override IEnumerable<string> Elements => [];
}

public sealed class TypeSelectorAttribute : SelectorAttribute
{
    public override IEnumerable<string> Elements => [];
}

/// <summary>
/// No usage is declared for these marks, so the language's defaults hold: any target, at most once
/// on each.
/// </summary>
public sealed class ColoredHeaderAttribute : Attribute;
public sealed class DateTimeFormatAttribute : Attribute;
public sealed class TimeSpanFormatAttribute : Attribute;
public sealed class DisableEditAttribute : Attribute;
public sealed class HideInInspectorAttribute : Attribute;
public sealed class DisplayAsLabelAttribute : Attribute;
public sealed class HighlightIfNullOrEmptyAttribute : Attribute;
public sealed class SelectFromContentAttribute : Attribute;
public sealed class ListDrawerConfigurationAttribute : Attribute;
