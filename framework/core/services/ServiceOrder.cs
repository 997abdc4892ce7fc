using System.Text;

namespace Talvori.Initialization;

/// <summary>
/// Puts services behind those that they need. A class that declares nothing waits for all other services whose class the configuration chooses;
/// among those that don't depend on each other, the given order stays.
/// </summary>
sealed class ServiceOrder(IReadOnlyList<CoreServiceInitializer> services, IEnumerable<Type> coreIdentifyingTypes)
{
    readonly IReadOnlyList<ServiceReference> coreServices = [.. coreIdentifyingTypes.Select(type => new ServiceReference(type.FullName!, type))];
    bool isSound = true;

    /// <summary>Null if a required service is missing or there twice; that is logged.</summary>
    /// <exception cref="InvalidOperationException">Services wait for each other in a circle.</exception>
    public List<CoreServiceInitializer>? Sort()
    {
        var sorted = services.TopologicalSort(DependenciesOf, throwOnCycle: true);
        return isSound ? sorted : null;
    }

    List<CoreServiceInitializer> DependenciesOf(CoreServiceInitializer service)
    {
        List<CoreServiceInitializer> dependencies = [.. Matches(service.InitializeAfterServices ?? [])];
        if (service.RequiredServices is { } required)
        {
            dependencies.AddRange(Matches(required));
            Check(service, required, dependencies);
        }
        else if (service.InitializeAfterServices is null)
            dependencies.AddRange(Matches(coreServices).Where(other => other != service));
        return dependencies;
    }

    IEnumerable<CoreServiceInitializer> Matches(IReadOnlyList<ServiceReference> references) =>
        from candidate in services from reference in references where IsMeant(candidate, reference.Type) select candidate;

    static bool IsMeant(CoreServiceInitializer candidate, Type? type) =>
        type is not null && (candidate.ServiceType == type || candidate.ServiceIdentifyingType == type || IsFormerNameOf(type, candidate.ServiceIdentifyingType));

    /// <summary>Services had other interfaces once, which derive from today's.</summary>
    static bool IsFormerNameOf(Type type, Type current) =>
        type.IsDefined(typeof(ObsoleteAttribute), inherit: false) && (type.IsAssignableTo(current) || current.IsAssignableTo(type));

    void Check(CoreServiceInitializer service, IReadOnlyList<ServiceReference> required, List<CoreServiceInitializer> dependencies)
    {
        if (required.All(r => dependencies.Count(d => IsMeant(d, r.Type)) == 1))
            return;
        isSound = false;
        Log.Error(() => Describe(service, required, dependencies));
    }

    static string Describe(CoreServiceInitializer service, IReadOnlyList<ServiceReference> required, List<CoreServiceInitializer> dependencies)
    {
        var text = new StringBuilder($"Cannot Initialize Core. Services required by '{service.ServiceType!.FullName}' are not set up correctly.");
        var missing = required.Where(r => !dependencies.Exists(d => IsMeant(d, r.Type))).ToList();
        if (missing.Count > 0)
            text.Append("\nMissing required services: ").AppendJoin(", ", missing.Select(r => $"'{r.Name}'")).Append('.');
        var redundant = required.Where(r => dependencies.Count(d => IsMeant(d, r.Type)) > 1).ToList();
        if (redundant.Count > 0)
            text.Append("\nRedundant implementations found of required service types:");
        foreach (var reference in redundant)
        {
            text.Append($"\n'{reference.Name}': ");
            foreach (var found in dependencies.Where(d => IsMeant(d, reference.Type)))
                text.Append($"'{found.ServiceType!.FullName}', ");
        }
        return text.Append("\nCheck Service Facade Config Node, install missing services or remove redundant implementations of services.").ToString();
    }
}
