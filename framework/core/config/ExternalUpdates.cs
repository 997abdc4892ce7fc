namespace Talvori;

/// <summary>An object of the configuration that may refuse patches.</summary>
[FormerlyKnownAs("Talvori.Data.IExternalUpdateController")]
public interface IExternalUpdateController
{
    bool WantsExternalUpdates { get; }
}

/// <summary>An object of the configuration that is told once a patch has changed it.</summary>
[FormerlyKnownAs("Talvori.Data.IExternalUpdateNotifier")]
public interface IExternalUpdateNotifier
{
    void UpdatedExternally();
}
