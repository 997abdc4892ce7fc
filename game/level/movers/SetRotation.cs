using Tumble.Input;

namespace Hurtle;

/// <summary>Turns to an angle, once: a barrier that opens, a bridge that comes down.</summary>
public sealed class SetRotation : Component
{
    /// <summary>Degrees from the angle at which it is there.</summary>
    const float Near = 1;

    public Vector3 targetLocalRotationEuler;

    /// <summary>Degrees a second.</summary>
    public float speed = 2;

    /// <summary>Waits for the run, or for the first touch.</summary>
    public bool enableOnGameplayStart, enableOnInput;

    Quaternion target;

    protected override void OnFirstFrame()
    {
        target = Angles.ToTurn(targetLocalRotationEuler);
        if (!enableOnGameplayStart)
            return;
        Enabled = false;
        GameManager.Instance?.OnGameplayStart.Add(Begin);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(Begin);

    void Begin() => Enabled = true;

    protected override void OnFrame()
    {
        if (enableOnInput && !Controls.PointerHeld)
            return;
        enableOnInput = false;
        var turn = Angles.Towards(Transform.LocalRotation, target, speed * Clock.Delta);
        Enabled = Angles.Between(turn, target) >= Near;
        Transform.LocalRotation = Enabled ? turn : target;
    }
}
