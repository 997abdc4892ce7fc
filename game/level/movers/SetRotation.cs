using Tumble.Input;

namespace Hurtle.Levels;

/// <summary>Turns to another pose, and stays there.</summary>
public sealed class SetRotation : Component
{
    /// <summary>Degrees, seen from its parent, and degrees a second.</summary>
    public Vector3 targetLocalRotationEuler;
    public float speed = 2;

    /// <summary>When it begins: with the run, or with the first touch.</summary>
    public bool enableOnGameplayStart, enableOnInput;

    /// <summary>Degrees that count as there.</summary>
    const float Near = 1;

    protected override void OnFirstFrame()
    {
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
        var goal = Angles.ToTurn(targetLocalRotationEuler);
        Transform.LocalRotation = Angles.Towards(Transform.LocalRotation, goal, speed * Clock.Delta);
        if (Angles.Between(Transform.LocalRotation, goal) >= Near)
            return;
        Transform.LocalRotation = goal;
        Enabled = false;
    }
}
