using System.Diagnostics;
using System.Reflection;
using Talvori.Utility;

namespace Talvori.Initialization;

/// <summary>A service as the start sees it: its class, what it needs, its object, and how its start went.</summary>
public abstract class CoreServiceInitializer
{
    protected CoreServiceInitializer(Type serviceIdentifyingType, Type? serviceType)
    {
        ServiceIdentifyingType = serviceIdentifyingType;
        ServiceType = serviceType;
        RequiredServices = serviceType?.GetCustomAttribute<RequiredServicesAttribute>(inherit: false)?.Resolve();
        InitializeAfterServices = serviceType?.GetCustomAttribute<InitializeAfterServicesAttribute>(inherit: false)?.Resolve();
    }

    /// <summary>The interface by which others know the service, else its class.</summary>
    public Type ServiceIdentifyingType { get; }

    /// <summary>The class; null if the build has none.</summary>
    public Type? ServiceType { get; }

    public bool CanCreateInstance => ServiceType is not null;

    /// <summary>Null if the class declares no such list.</summary>
    internal IReadOnlyList<ServiceReference>? RequiredServices { get; }

    /// <summary>Null if the class declares no such list.</summary>
    internal IReadOnlyList<ServiceReference>? InitializeAfterServices { get; }

    /// <summary>The static property that hands the service out.</summary>
    public PropertyInfo? CorePropertyInfo { get; set; }

    public ICoreService? ServiceInstance { get; private set; }

    public bool IsServiceInitialized => ServiceInstance is { IsInitialized: true };

    /// <summary>How long the start took; null if it hasn't ended.</summary>
    public TimeSpan? StartTime { get; private set; }

    public bool FailCoreInitializationOnServiceInitializationFail =>
        (ServiceIdentifyingType.GetCustomAttribute<ServiceInitializationConfigurationAttribute>(inherit: false)
            ?? ServiceType?.GetCustomAttribute<ServiceInitializationConfigurationAttribute>(inherit: false))
        is { FailCoreInitializationOnServiceInitializationFail: true };

    /// <summary>Makes the object and hands it out. One that can't be made fails at its start.</summary>
    public void CreateServiceInstance()
    {
        try
        {
            if (typeof(ICoreService).IsAssignableFrom(ServiceType))   // asked first, as a name may come from afar
                ServiceInstance ??= (ICoreService?)ReflectionUtility.CreateInstance(ServiceType);
            if (ServiceIdentifyingType.IsAssignableFrom(ServiceType))
                CorePropertyInfo?.SetValue(null, ServiceInstance);
            else
                Exceptions.Throw(new InvalidCastException($"'{ServiceType}' is not an implementation of '{ServiceIdentifyingType}'. Invalid 'Services Facade Config'."));
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Exception while generating config:\n{0}", e);
            ServiceInstance = null;
        }
    }

    public void ClearServiceInstance()
    {
        ServiceInstance = null;
        CorePropertyInfo?.SetValue(null, null);
    }

    /// <summary>Starts the service and waits for its word. One that throws has failed.</summary>
    public async Task<bool> InitializeService()
    {
        if (IsServiceInitialized)
            return true;
        long begin = Stopwatch.GetTimestamp();
        try
        {
            if (ServiceInstance is IAsyncCoreService service)
            {
                Log.InfoFormat("Will initialize service asynchronously: {0}", ServiceIdentifyingType.Name);
                await Start(service);
            }
            else if (ServiceInstance is not null)
            {
                Log.InfoFormat("Will initialize service synchronously: {0}", ServiceIdentifyingType.Name);
                ServiceInstance.Initialize();
            }
            return IsServiceInitialized;
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Exception while generating config:\n{0}", e);
            return false;
        }
        finally
        {
            StartTime = Stopwatch.GetElapsedTime(begin);
        }
    }

    public async Task DeinitializeService()
    {
        try
        {
            if (ServiceInstance is IAsyncCoreService service)
                await Stop(service);
            else
                ServiceInstance?.Deinitialize();
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Service '{0}' failed to stop: {1}", ServiceType, e);   // the others still must
        }
    }

    static Task Start(IAsyncCoreService service)
    {
        var ended = new TaskCompletionSource();
        service.InitializationSucceeded += () => ended.TrySetResult();
        service.InitializationFailed += () => ended.TrySetResult();
        service.Initialize();
        return ended.Task;
    }

    static Task Stop(IAsyncCoreService service)
    {
        var ended = new TaskCompletionSource();
        service.Deinitialized += () => ended.TrySetResult();
        service.Deinitialize();
        return ended.Task;
    }

    public override string ToString() => $"{ServiceType} - {GetType().Name}";
}

/// <summary>A service whose class the configuration may choose, by an interface that carries <see cref="ServiceTypeKeyAttribute"/>.</summary>
public sealed class TypeConfigurableCoreServiceInitializer(Type serviceIdentifyingType, PropertyTree? config)
    : CoreServiceInitializer(serviceIdentifyingType, ResolveServiceType(serviceIdentifyingType, config))
{
    static Type? ResolveServiceType(Type identifyingType, PropertyTree? config)
    {
        if (identifyingType.GetCustomAttribute<ServiceTypeKeyAttribute>(inherit: false) is not { } declared)
        {
            Log.ErrorFormat("Cannot Initialize Service of type {0}. No 'ServiceTypeKeyAttribute' found on it.", identifyingType.FullName);
            return null;
        }
        string? configured = config?.GetProperty(declared.TypeKey);
        if (string.IsNullOrEmpty(configured))
            return ReflectionUtility.GetTypeIncludingFormerNames(declared.DefaultType);
        var type = ReflectionUtility.GetTypeIncludingFormerNames(configured);
        if (type is null)
            Log.ErrorFormat("The reflected type {0} was not found in Assembly. This might have happened because of namespace change. " +
                "Please verify your 'Services Facade Config'", configured);
        return type;
    }
}

/// <summary>A service that is there because its class is.</summary>
public sealed class TypeCoreServiceInitializer(Type serviceType) : CoreServiceInitializer(FindIdentifyingType(serviceType), serviceType)
{
    static Type FindIdentifyingType(Type serviceType) =>
        Array.Find(serviceType.GetInterfaces(), i => i.IsDefined(typeof(ServiceIdentifyingTypeAttribute), inherit: false)) ?? serviceType;
}
