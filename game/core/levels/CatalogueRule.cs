using Tumble.Content;

namespace Hurtle;

/// <summary>Every level of the catalogue has a scene, and a number of its own for what players have reached there.</summary>
sealed class LevelsCanBePlayed : IContentRule
{
    public IEnumerable<string> Ask(SceneObject o)
    {
        if (o.Get<LevelSelectController>() is not { } catalogue)
            yield break;
        foreach (var level in catalogue.levelParameters)
            if (ContentFiles.Find($"scenes/{level.sceneName}.json") is null)
                yield return $"a level names the scene \"{level.sceneName}\", which doesn't exist";
        foreach (var shared in catalogue.levelParameters.GroupBy(l => l.prefsID).Where(g => g.Count() > 1))
            yield return $"{string.Join(" and ", shared.Select(l => l.sceneName))} have the same prefsID, {shared.Key}";
    }
}
