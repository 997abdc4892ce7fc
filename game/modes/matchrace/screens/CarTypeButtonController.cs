namespace Hurtle.Modes.MatchRace;

/// <summary>The row of keys: one for each terrain of the track, in their order.</summary>
public sealed class CarTypeButtonController : Component
{
    /// <summary>The key that is copied for all others; it stays out of sight itself.</summary>
    public CarTypeButton originalButton = null!;

    readonly List<CarTypeButton> buttons = [];
    SceneObject? buttonsParent;

    public IReadOnlyList<CarTypeButton> Buttons => buttons;

    protected override void OnCreated()
    {
        buttonsParent = originalButton.Object.Parent;
        originalButton.Object.SetActive(false);
        CarTypeController.LevelCreatedEvent += OnLevelCreated;
        CarTypeController.LevelStartedEvent += OnLevelStarted;
    }

    protected override void OnDestroyed()
    {
        CarTypeController.LevelCreatedEvent -= OnLevelCreated;
        CarTypeController.LevelStartedEvent -= OnLevelStarted;
    }

    /// <summary>Back to where its parent is, for calls from scenes.</summary>
    public void SetZeroPos() => Transform.LocalPosition = Vector3.Zero;

    void OnLevelCreated(CarType player, CarType opponent, IReadOnlyList<CarType> availableCars)
    {
        for (int i = 0; i < availableCars.Count; i++)
        {
            if (i == buttons.Count)
                buttons.Add(originalButton.Object.Clone(buttonsParent).Get<CarTypeButton>()!);
            buttons[i].Init(availableCars[i]);
        }
    }

    void OnLevelStarted(CarType player, CarType opponent, IReadOnlyList<CarType> availableCars)
    {
        for (int i = 0; i < availableCars.Count; i++)
            buttons[i].EnableButton(player == availableCars[i]);
    }
}
