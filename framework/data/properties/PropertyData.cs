using Tumble.Objects;

namespace Talvori.Data;

/// <summary>A persistent property with what the service knows about it. Stored are only the value and its version.</summary>
[FormerlyKnownAs("Talvori.Data.PropertyData, Data")]
public sealed class PropertyData
{
    [Stored] ISmartProperty property = null!;
    [Stored] uint version;

    Action<PropertyData>? propertyUpdatedInternal;

    public string Key { get; set; } = "";

    /// <summary>The container that the property was asked for from, or moved to.</summary>
    public string? RequestDataContainerKey { get; set; }

    /// <summary>The container that stores it, or will with its first save.</summary>
    public string? LoadingDataContainerKey { get; set; }

    /// <summary>The container to which it belongs; none for a temporary one.</summary>
    public string? CurrentDataContainerKey => string.IsNullOrEmpty(RequestDataContainerKey) ? LoadingDataContainerKey : RequestDataContainerKey;

    public ISmartProperty Property
    {
        get => property;
        set => property = value;
    }

    /// <summary>Whether it belongs to another container than the one that stores it.</summary>
    public bool IsMoved => !string.IsNullOrEmpty(LoadingDataContainerKey) && LoadingDataContainerKey != CurrentDataContainerKey;

    /// <summary>How many converters the value went through.</summary>
    public uint Version
    {
        get => version;
        set => version = value;
    }

    /// <summary>Raised when the value has changed.</summary>
    public event Action<PropertyData>? PropertyUpdated
    {
        add
        {
            if (propertyUpdatedInternal is null)
                property.ValueChanged += OnValueChanged;
            propertyUpdatedInternal += value;
        }
        remove
        {
            bool wasHeard = propertyUpdatedInternal is not null;
            propertyUpdatedInternal -= value;
            if (wasHeard && propertyUpdatedInternal is null)
                property.ValueChanged -= OnValueChanged;
        }
    }

    void OnValueChanged(ISmartProperty _) => Events.Raise(propertyUpdatedInternal, this);
}
