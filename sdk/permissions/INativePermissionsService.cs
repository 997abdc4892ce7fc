using Talvori.Initialization;

namespace Talvori.Native.Permissions;

public enum PermissionStatus { Granted = 0, Denied = 1, DeniedAndDontAskAgain = 2 }

public sealed record NativePermission(string Name, PermissionStatus Status);

/// <summary>Asks at the start for what the system lets a program do only with the player's leave.</summary>
public interface INativePermissionsService : ICoreService
{
    event Action<NativePermission>? PermissionRequestCompleted;
}
