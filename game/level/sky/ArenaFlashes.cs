namespace Hurtle.Levels;

/// <summary>During a run its children flash up at random, one after another, as cameras do among a crowd.</summary>
public sealed class ArenaFlashes : Component
{
    /// <summary>Seconds of game time for which each is seen.</summary>
    public float flashInterval = 0.1f;

    SceneObject[] childsObjs = [];

    protected override void OnFirstFrame()
    {
        childsObjs = [.. Object.Children];
        foreach (var child in childsObjs)
            child.SetActive(false);
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin()
    {
        if (Object.ActiveInTree && childsObjs.Length > 0)
            Run(Flash());
    }

    IEnumerator Flash()
    {
        while (true)
        {
            var child = Dice.Pick(childsObjs);
            child.SetActive(true);
            yield return Wait.Seconds(flashInterval);
            child.SetActive(false);
        }
    }
}
