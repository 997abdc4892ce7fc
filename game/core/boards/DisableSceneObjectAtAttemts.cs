namespace Hurtle;

/// <summary>Keeps its object away during a player's first runs.</summary>
public sealed class DisableSceneObjectAtAttemts : Component
{
    /// <summary>The object is away while fewer runs than this have ended.</summary>
    public int disableAtAttemptsEnd = -1;

    /// <summary>The object is back as soon as a run starts.</summary>
    public bool reenableAtGameplayStart;

    protected override void OnFirstFrame()
    {
        if (GameManager.Instance is not { } game || game.AttemptsEndCounter >= disableAtAttemptsEnd)
            return;
        Object.SetActive(false);
        if (reenableAtGameplayStart)
            game.OnGameplayStart.Add(Reenable);
    }

    void Reenable()
    {
        Object.SetActive(true);
        GameManager.Instance?.OnGameplayStart.Remove(Reenable);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Reenable);
}
