/*
 * Asks for permissions through Outside.Permissions, for all at the start and for single ones on
 * request. Both ways end in OnAnswered, which raises the event for each answer.
 */
using Talvori.Engine;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Native.Permissions.Android;

public sealed class AndroidNativePermissionsService : CoreService, INativePermissionsService
{
    public event Action<NativePermission>? PermissionRequestCompleted;

    /// <summary>Asks for one more; the event tells the answer.</summary>
    public void RequestPermission(string permission) => Outside.Permissions.Request(permission, OnAnswered);

    protected override void Initialize() => Outside.Permissions.RequestAll(Application.Identifier, OnAnswered);
    protected override void Deinitialize() { }

    /// <summary>
    /// MainThread.Do carries the event over, so handlers don't depend on the thread that the plugin
    /// answers on.
    /// </summary>
    void OnAnswered(string permission, PermissionStatus status) =>
        MainThread.Do(() => Events.Raise(PermissionRequestCompleted, new NativePermission(permission, status)));
}
