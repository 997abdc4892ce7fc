using System.Reflection;
using Talvori.Config;
using Talvori.Utility;

namespace Talvori.Initialization;

/// <summary>Loads the configuration, finds the services, starts them one after another in the order that they declare, and stops them in reverse.</summary>
/// <param name="coreClassType">The class whose static properties hand out the configuration and the services, each by its declared type.</param>
/// <param name="serviceTypes">All classes and interfaces of services, enumerated at each start.</param>
public sealed class CoreInitializer(Type coreClassType, IEnumerable<Type> serviceTypes)
{
    readonly PropertyInfo[] coreProperties =
        [.. coreClassType.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic).Where(property => property.CanWrite)];

    List<CoreServiceInitializer>? coreServiceInitializers;
    IRemoteConfigHandler? remoteConfigHandler;
    ServicesFacadeConfigNode? servicesFacadeConfigNode;

    public bool IsInitialized { get; private set; }
    public bool IsInitializing { get; private set; }
    public bool IsDeinitializing { get; private set; }
    public Config.Config? Config { get; private set; }

    /// <summary>How the services start, from the configuration: that must be read before.</summary>
    public ServicesFacadeConfigNode ServicesFacadeConfigNode =>
        servicesFacadeConfigNode ??= Config!.GetDeserializedPropertyTree<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey);

    /// <summary>In the order of their start; null while there are none.</summary>
    public IReadOnlyList<CoreServiceInitializer>? Services => coreServiceInitializers;

    public void InitializeLocalConfig()
    {
        if (Config is not null)
            return;
        var property = FindProperty(typeof(Config.Config)) ?? throw new ArgumentException(
            $"Type '{coreClassType.FullName}' does not contain public static Config property and as such is not fit to be treated as 'Core' class.");
        Config = ConfigTools.LoadConfig();
        property.SetValue(null, Config);
    }

    /// <summary>Starts all services. True once all of them run that the others can't do without.</summary>
    public async Task<bool> Initialize()
    {
        if (IsInitialized || IsInitializing)
        {
            Log.Warning(IsInitialized
                ? "Core is already initialized. Cannot initialize it again until it's deinitialized."
                : "Core is in process of initialization. Cannot Initialize it again until current initialization process fails or until it's deinitialized.");
            return IsInitialized;
        }
        IsInitializing = true;
        bool isTrial = KeptPatch.Exists;
        if (isTrial)
            KeptPatch.IsOnTrial = true;
        IsInitialized = await Start();
        if (!IsInitialized && ConfigTools.DropKeptPatch())
        {
            (Config, servicesFacadeConfigNode) = (null, null);
            IsInitialized = await Start();
        }
        if (isTrial)
            KeptPatch.IsOnTrial = false;
        IsInitializing = false;
        Log.InfoFormat("'{0}' initialization finished with {1}.", coreClassType.Name, IsInitialized ? "success" : "failure");
        return IsInitialized;
    }

    async Task<bool> Start()
    {
        try
        {
            await StopServices();   // those that an earlier start left running when it failed
            InitializeLocalConfig();
            await StartRemoteConfigHandler();
            Exceptions.Initialize(Config!.PropertyTrees.GetValueOrDefault(DiagnosticsConfig.ConfigKey));
            coreServiceInitializers = FindServices();
            return coreServiceInitializers is not null && await StartServices(coreServiceInitializers);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Exception while generating config:\n{0}", e);
            return false;
        }
    }

    /// <param name="clearServiceInstances">False leaves the stopped services in their properties, for those who still ask for them.</param>
    public async Task Deinitialize(bool clearServiceInstances = true)
    {
        if (!IsInitialized || IsDeinitializing)
        {
            Log.Warning(IsDeinitializing
                ? "Core is being deinitialized. Cannot start another deinitialization process until current one is finished."
                : "Cannot start deinitialization process until Core is initialized.");
            return;
        }
        IsDeinitializing = true;
        Log.InfoFormat("Deinitializing Core class of type '{0}'", coreClassType);
        await StopServices(clearServiceInstances);
        Config!.ClearWeakReferences();
        Config = null;
        servicesFacadeConfigNode = null;
        IsInitialized = IsDeinitializing = false;
    }

    /// <summary>The first service whose class is a <typeparamref name="T"/>, whether it has started or not.</summary>
    public T? GetService<T>() where T : class =>
        coreServiceInitializers?.Find(service => service.ServiceType!.IsAssignableTo(typeof(T)))?.ServiceInstance as T;

    /// <summary>All services that the build has, in the order of their start; null if they can't be started together.</summary>
    List<CoreServiceInitializer>? FindServices()
    {
        Type[] types = [.. serviceTypes];
        Type[] keyed = [.. types.Where(type => type.IsDefined(typeof(ServiceTypeKeyAttribute), inherit: false))];
        var configurable = keyed.Select(type => new TypeConfigurableCoreServiceInitializer(type, Config)).ToList();
        var others = types.Where(type => !type.IsAbstract && !keyed.Any(type.IsAssignableTo)).Select(type => new TypeCoreServiceInitializer(type));
        List<CoreServiceInitializer> found = [.. others, .. configurable.Where(service => service.CanCreateInstance)];
        foreach (var service in found)
            service.CorePropertyInfo = FindProperty(service.ServiceIdentifyingType);
        try
        {
            return new ServiceOrder(found, keyed).Sort();
        }
        catch (InvalidOperationException cycle)
        {
            Log.ErrorFormat("Core initialization failed. Cyclic dependency between services found. Details can be found in inner exception:\n'{0}'", cycle);
            return null;
        }
    }

    async Task<bool> StartServices(List<CoreServiceInitializer> services)
    {
        services.ForEach(service => service.CreateServiceInstance());
        foreach (var service in services)
        {
            bool hasStarted = await service.InitializeService();
            Log.InfoFormat("Initialize service of type '{0}'", service.ServiceType);
            if (hasStarted || !service.FailCoreInitializationOnServiceInitializationFail
                || ServicesFacadeConfigNode.ignoredInitializationFailureTypes.Contains(service.ServiceType!.FullName!))
                continue;
            Log.ErrorFormat("Core initialization failed. Service that failed to initialize is '{0}'", service.ServiceType!.FullName);
            return false;
        }
        return true;
    }

    async Task StopServices(bool clearServiceInstances = true)
    {
        var services = coreServiceInitializers ?? [];
        foreach (var service in Enumerable.Reverse(services))
        {
            Log.InfoFormat("Deinitialize service of type '{0}'", service.ServiceType);
            await service.DeinitializeService();
        }
        await StopRemoteConfigHandler();
        if (clearServiceInstances)
            services.ForEach(service => service.ClearServiceInstance());
        coreServiceInitializers = null;
    }

    async Task StartRemoteConfigHandler()
    {
        if (FindProperty(typeof(IRemoteConfigHandler)) is not { } property)
            return;
        try
        {
            var type = ReflectionUtility.GetTypeIncludingFormerNames(ServicesFacadeConfigNode.remoteConfigHandlerTypeName);
            if (type?.IsAssignableTo(typeof(IRemoteConfigHandler)) == true)   // the name may come from afar: nothing else is created
                remoteConfigHandler = (IRemoteConfigHandler?)ReflectionUtility.CreateInstance(type);
            property.SetValue(null, remoteConfigHandler);
            if (remoteConfigHandler is { IsAwaitable: true } && ServicesFacadeConfigNode.waitForRemoteConfig)
                await Called(remoteConfigHandler.Initialize);
            else
                remoteConfigHandler?.Initialize(null);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("The remote configuration can't be had, the services start without it: {0}", e);
            remoteConfigHandler = null;
            property.SetValue(null, null);
        }
    }

    async Task StopRemoteConfigHandler()
    {
        if (remoteConfigHandler is null)
            return;
        try
        {
            await Called(remoteConfigHandler.Deinitialize);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("The remote configuration failed to stop: {0}", e);
        }
        remoteConfigHandler = null;
        FindProperty(typeof(IRemoteConfigHandler))!.SetValue(null, null);
    }

    PropertyInfo? FindProperty(Type type) => Array.Find(coreProperties, property => property.PropertyType == type);

    /// <summary>Until the method calls back.</summary>
    static Task Called(Action<Action> method)
    {
        var called = new TaskCompletionSource();
        method(() => called.TrySetResult());
        return called.Task;
    }
}
