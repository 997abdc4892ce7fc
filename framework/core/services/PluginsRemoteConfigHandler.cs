using Talvori.Config;
using Talvori.Plugins;

namespace Talvori.Initialization;

public sealed class PluginsRemoteHandlerConfig : ConfigNode
{
    public const string ConfigKey = "PluginsRemoteHandlerConfig";

    /// <summary>The remote parameter that holds the patch.</summary>
    public string coreDiffKey = "CORE_CONFIG_DIFF";

    public override string Key => ConfigKey;
}

/// <summary>Takes patches from the plugins service, if the build has one. Nobody waits for it.</summary>
public sealed class PluginsRemoteConfigHandler : IRemoteConfigHandler
{
    string coreDiffKey = "";
    IPluginsService? plugins;

    public bool IsAwaitable => false;

    public void Initialize(Action? configDownloadedCallback)
    {
        coreDiffKey = Core.Config.GetDeserializedPropertyTree<PluginsRemoteHandlerConfig>(PluginsRemoteHandlerConfig.ConfigKey).coreDiffKey;
        if (coreDiffKey.Length > 0)
            Core.InitializationSucceeded += Listen;
        configDownloadedCallback?.Invoke();
    }

    public void Deinitialize(Action? callback)
    {
        Core.InitializationSucceeded -= Listen;
        if (plugins is not null)
        {
            plugins.Initialized -= ApplyFirst;
            plugins.Configuration.NewConfigDownloaded -= Apply;
        }
        callback?.Invoke();
    }

    void Listen()
    {
        plugins = Core.Plugins;
        if (plugins is { IsInitialized: true })
            ApplyFirst();
        else
            plugins?.Initialized += ApplyFirst;
    }

    void ApplyFirst()
    {
        plugins!.Initialized -= ApplyFirst;
        Apply();
        plugins.Configuration.NewConfigDownloaded += Apply;
    }

    void Apply()
    {
        string patch = plugins!.Configuration.GetParameter(coreDiffKey, "");
        if (patch.Length > 0)
            ConfigTools.ApplyPatch(patch, permanent: true);
    }
}
