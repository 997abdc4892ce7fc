using Talvori.Native.Permissions;

namespace Talvori.Sdks;

/// <summary>Asks the player for what the system lets a program do only with his leave.</summary>
public interface IPermissionPlugin
{
    /// <param name="answer">Gets the name and the outcome of each permission that the application declares.</param>
    void RequestAll(string applicationId, Action<string, PermissionStatus> answer);

    void Request(string permission, Action<string, PermissionStatus> answer);
}
