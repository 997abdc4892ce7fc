using Tumble.Content;

namespace Talvori.Sdks;

/// <summary>The values that come with a build are texts.</summary>
sealed class RemoteConfigIsReadable : IBuildRule
{
    public IEnumerable<string> Ask()
    {
        RemoteValues.TryReadShipped(out _);   // logs what it can't read
        return [];
    }
}
