namespace Hurtle.Screens;

/// <summary>What changes on the screen as the result comes.</summary>
public sealed class AtRunEnd : Component
{
    public AuthoredEvent happens = new();

    protected override void OnCreated() => GameManager.Instance?.OnGameplayStop.Add(Happen);
    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStop.Remove(Happen);

    void Happen() => happens.Invoke();
}
