using Talvori.Native.Permissions;

namespace Talvori.Sdks;

sealed class NoPush : IPushPlugin, IStandIn
{
    /// <summary>
    /// Does nothing until Initialize replaces it, so an early FetchToken goes unheard.
    /// </summary>
    Action<string> failed = static _ => { };

    /// <summary>
    /// Only the failure callback is kept, since neither a message nor a token ever comes.
    /// </summary>
    public void Initialize(Action<string> message, Action<string> token, Action<string> tokenFailed) => failed = tokenFailed;
    public void FetchToken() => failed("There is no push service");
    public IReadOnlyDictionary<string, string>? GetLaunchExtras() => null;
    public void ClearNotifications() => Told.Write("Push.ClearNotifications");
    public void ManualRegisterNotification() => Told.Write("Push.ManualRegisterNotification");
}

sealed class NoInAppMessages : IInAppMessagePlugin, IStandIn
{
    public void Initialize(Action<string, string> message) { }
    public void TriggerEvent(string name) => Told.Write("InAppMessages.TriggerEvent", ("name", name));
    public void SetMessagesSuppressed(bool isOn) => Told.Write("InAppMessages.SetMessagesSuppressed", ("isOn", isOn));
    public void SetAutomaticDataCollectionEnabled(bool isOn) => Told.Write("InAppMessages.SetAutomaticDataCollectionEnabled", ("isOn", isOn));
}

/// <summary>A desktop program needs nobody's leave for what the game does, so there is nothing to ask at the start.</summary>
sealed class NoPermissions : IPermissionPlugin, IStandIn
{
    /// <summary>
    /// The callback is never called, so nobody may wait for an answer here.
    /// </summary>
    public void RequestAll(string applicationId, Action<string, PermissionStatus> answer) { }
    /// <summary>
    /// The answer comes before the call returns, under the same permission name.
    /// </summary>
    public void Request(string permission, Action<string, PermissionStatus> answer) => answer(permission, PermissionStatus.Denied);
}
