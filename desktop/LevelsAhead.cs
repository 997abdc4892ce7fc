using Tumble.Content;
using Tumble.Objects;

namespace Hurtle.Desktop;

/// <summary>Reads the other levels while the player looks at his first one: so none keeps him waiting when he comes there.</summary>
static class LevelsAhead
{
    /// <summary>Does so as soon as a level stands.</summary>
    public static void Expect() => LevelSelectController.LevelLoadedEvent += BeginAtFirst;

    public static Task Begin()
    {
        string[] levels = [.. LevelSelectController.Instance?.levelParameters.Select(static l => l.sceneName) ?? []];
        return Task.Run(() => Array.ForEach(levels, SceneFiles.ReadAhead));
    }

    static void BeginAtFirst(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        LevelSelectController.LevelLoadedEvent -= BeginAtFirst;
        Begin();
    }
}
