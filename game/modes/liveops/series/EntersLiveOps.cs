namespace Hurtle.Modes.LiveOps;

/// <summary>Goes to the live-ops level as soon as the menu is there: for scenes that show it alone.</summary>
public sealed class EntersLiveOps : Component
{
    protected override void OnCreated() => GameManager.Instance?.OnGameInited.Add(Enter);
    protected override void OnDestroyed() => GameManager.Instance?.OnGameInited.Remove(Enter);

    static void Enter() => GameManager.Instance?.ButtonLiveOps();
}
