using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A rock that begins to tumble: at once, or as the run starts.</summary>
public sealed class Asteroida : Component
{
    /// <summary>Radians a second about each axis, between two numbers.</summary>
    public float minTorque, maxTorque;

    public bool playOnStart;

    protected override void OnFirstFrame()
    {
        if (playOnStart)
            HandleGameplayStart();
        else
            GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);

    public void HandleGameplayStart() =>
        Get<Body>()?.AddTorque(Dice.Looks.Real(new Vector3(minTorque), new Vector3(maxTorque)), ForceMode.VelocityChange);
}
