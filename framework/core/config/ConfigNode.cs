using System.Runtime.Serialization;
using Tumble.Objects;

namespace Talvori.Config;

/// <summary>
/// A section of the configuration as an object: its public fields, by name. The object is live: a remote patch changes the fields in place
/// and then raises <see cref="UpdatedExternally"/>, so keep the section, not its values.
/// </summary>
public abstract class ConfigNode : EngineAsset, IExternalUpdateController, IExternalUpdateNotifier, IDeserializationCallback
{
    /// <summary>Raised after a patch from outside, once all fields that it changes are set.</summary>
    public event Action? UpdatedExternally;

    /// <summary>The section's key in the configuration.</summary>
    public abstract string Key { get; }

    /// <summary>Whether patches reach this object.</summary>
    public virtual bool WantsExternalUpdates => true;

    /// <summary>Called after the fields were read for the first time.</summary>
    public virtual void OnDeserialization(object? sender) { }

    /// <summary>Called after a patch from outside, before others hear of it.</summary>
    protected virtual void OnContentExternallyUpdated() { }

    void IDeserializationCallback.OnDeserialization(object? sender)
    {
        Gaps.Fill(this);
        OnDeserialization(sender);
    }

    void IExternalUpdateNotifier.UpdatedExternally()
    {
        Gaps.Fill(this);
        OnContentExternallyUpdated();
        Events.Raise(UpdatedExternally);
    }
}

/// <summary>A section whose key is its type's name.</summary>
public abstract class JsonConfigNode : IExternalUpdateController, IExternalUpdateNotifier, IDeserializationCallback
{
    public event Action? UpdatedExternally;

    public virtual bool WantsExternalUpdates => true;

    public static string GetConfigKey<T>() where T : JsonConfigNode => GetConfigKey(typeof(T));
    public static string GetConfigKey(Type type) => Utility.ReflectionUtility.GetTypeName(type);

    protected virtual void OnContentExternallyUpdated() { }

    void IDeserializationCallback.OnDeserialization(object? sender) => Gaps.Fill(this);

    void IExternalUpdateNotifier.UpdatedExternally()
    {
        Gaps.Fill(this);
        OnContentExternallyUpdated();
        Events.Raise(UpdatedExternally);
    }
}
