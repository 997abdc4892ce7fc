using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>The main scene that a solver works for. With the next one it begins anew.</summary>
sealed class HomeScene
{
    Scene? scene;

    public bool IsOver => scene is { IsLoaded: false };

    /// <summary>Whether another main scene has taken the place of the one that was seen last.</summary>
    public bool HasChanged()
    {
        if (scene is not null && !IsOver)
            return false;
        bool isFirst = scene is null;
        scene = null;
        foreach (var open in Scenes.Open)
            if (!ReferenceEquals(open, Scenes.Persistent))
                scene ??= open;
        return !isFirst;
    }

    public void Forget() => scene = null;
}
