namespace Talvori.Config;

/// <summary>For an object that is made of the whole configuration: hears of each change of it.</summary>
public interface IContainerUpdateWatcher
{
    void OwnerContainerUpdated();
}

/// <inheritdoc cref="IContainerUpdateWatcher"/>
public interface IPropertyTreeUpdateWatcher
{
    void OwnerPropertyTreeUpdated();
}
