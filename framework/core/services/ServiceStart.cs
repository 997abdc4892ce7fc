using Talvori.Initialization;

namespace Talvori;

/// <summary>A row of the start table.</summary>
public sealed record ServiceStart(int Order, string Service, string Result, double Milliseconds)
{
    internal ServiceStart(int order, CoreServiceInitializer service)
        : this(order, service.ServiceType!.Name, ResultOf(service), service.StartTime?.TotalMilliseconds ?? 0) { }

    static string ResultOf(CoreServiceInitializer service) =>
        service.IsServiceInitialized ? "started" : service.StartTime is null ? "not started" : "failed";
}
