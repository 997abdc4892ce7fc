namespace Hurtle.Modes.Doctor;

/// <summary>Offers him the treats, and tells the scene once he has one: for the treatment on the same object, if the scene is to start it.</summary>
public sealed class TreatEvent : Component
{
    public AuthoredEvent OnTreatEvent = new();

    protected override void OnCreated() => PreGameplayBoard.OnButtonDownEvent += OnTreat;
    protected override void OnFirstFrame() => PreGameplayBoard.Instance?.StartPreGameplay();
    protected override void OnDestroyed() => PreGameplayBoard.OnButtonDownEvent -= OnTreat;

    void OnTreat(int index)
    {
        if (MiniGameManager.Instance is not { gameStarted: false } shop || Get<MiniGameBase>() is not { } game)
            return;
        OnTreatEvent.Invoke();
        shop.EnterTreatment(game);
    }
}
