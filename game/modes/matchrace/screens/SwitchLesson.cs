namespace Hurtle.Modes.MatchRace;

/// <summary>
/// Teaches the first race: where the ground changes, the key of the form that belongs there breathes, and a hand taps it, until the player has
/// switched to it.
/// </summary>
public sealed class SwitchLesson : Component
{
    /// <summary>Breaths a second, and how much of its size the key grows by.</summary>
    const float Breaths = 1.5f, Depth = 0.07f;

    public CarTypeButtonController keys = null!;
    public SceneObject hand = null!;

    CarTypeButton? shown;

    protected override void OnCreated()
    {
        hand.SetActive(false);
        Enabled = GameManager.Instance is { AttemptsEndCounter: 0 };
    }

    protected override void OnFrame()
    {
        var wanted = Wanted();
        if (wanted != shown)
        {
            shown?.Transform.LocalScale = Vector3.One;
            hand.SetActive(wanted is not null);
            shown = wanted;
        }
        if (shown is null)
            return;
        shown.Transform.LocalScale = new Vector3(1 + Depth * MathF.Sin(Clock.Real * Breaths * MathF.Tau));
        hand.Transform.Position = shown.Transform.Position;   // the row may still be on its way in
    }

    CarTypeButton? Wanted()
    {
        if (CarTypeController.Instance is not { IsGame: true, CurrentCar: { } car } || ChunkTypeController.Instance?.CurrentChunk is not { } ground || ground.IsHomeOf(car.MyCarType))
            return null;
        foreach (var key in keys.Buttons)
            if (ground.IsHomeOf(key.carTypeEnum))
                return key;
        return null;
    }
}
