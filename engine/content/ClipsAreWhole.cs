using Tumble.Animation;
using Tumble.Objects;

namespace Tumble.Content;

/// <summary>Clips move what is there, and the one that plays by itself is among them. A template of clips alone is for others to use: it is asked there.</summary>
sealed class ClipsAreWhole : IContentRule
{
    public IEnumerable<string> Ask(SceneObject o)
    {
        if (o is { Parent: null, Children.Count: 0 } || o.Get<ClipPlayer>() is not { clips.Count: > 0 } player)
            yield break;
        if (player.defaultClip.Length > 0 && !player.Has(player.defaultClip))
            yield return $"there is no clip \"{player.defaultClip}\"; there are {string.Join(", ", player.Names)}";
        foreach (var clip in player.clips)
            foreach (string path in clip.tracks.Select(static track => track.path).Distinct())
                if (o.Below(path) is null)
                    yield return $"the clip \"{clip.name}\" moves \"{path}\", which isn't there";
    }
}
