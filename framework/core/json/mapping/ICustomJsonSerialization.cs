namespace Talvori.Serialization.Json;

/// <summary>An object that turns itself into a tree and back.</summary>
public interface ICustomJsonSerialization
{
    PropertyTree Serialize();
    void Deserialize(PropertyTree tree);
}
