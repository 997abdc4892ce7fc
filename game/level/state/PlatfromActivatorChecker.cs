namespace Hurtle.Levels;

/// <summary>Lets every <see cref="PlatformActivator"/> of the scene decide at once, before anybody looks for what it removes.</summary>
public sealed class PlatfromActivatorChecker : Component
{
    protected override void OnFirstFrame()
    {
        foreach (var activator in Find.All<PlatformActivator>())
            activator.CheckActivation();
    }
}
