using Talvori;

namespace MultiProject;

/// <summary>Says in the log that the sibling games' shared code is there.</summary>
public sealed class MultiProjectService : CoreService
{
    protected override void Initialize() => Log.Info("MultiProjectService is initialized.");
    protected override void Deinitialize() => Log.Info("MultiProjectService is deinitialized.");
}
