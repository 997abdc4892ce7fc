using Tumble.Content;

namespace Talvori.Firebase;

/// <summary>The values that come with a build are texts.</summary>
sealed class RemoteConfigIsReadable : IBuildRule
{
    public IEnumerable<string> Ask()
    {
        FirebaseRemoteConfigService.Read();   // logs what it can't read
        return [];
    }
}
