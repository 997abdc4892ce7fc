namespace Talvori.Serialization.Json;

/// <summary>A configuration section that carries the values of its fields marked <see cref="GenericObjectAttribute"/> in a tree beside them.</summary>
public interface IGenericDataProvider
{
    PropertyTree GenericData { get; }

    /// <summary>The tree was changed and must be stored.</summary>
    void MarkDirty();

    void UpdateIfDirty();

    /// <summary>The subtree at a path of field names and list places; null if there is none.</summary>
    PropertyTree? GetGenericData(string path);

    PropertyTree GetOrCreateGenericData(string path);
}
