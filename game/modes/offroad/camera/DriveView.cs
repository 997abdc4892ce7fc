namespace Hurtle.Modes.OffRoad;

/// <summary>When the off-road camera shows the game: from the start of the run to its end. A win has shots of its own, which the main rig takes.</summary>
public sealed class DriveView : Component
{
    public OrbitCamera? drive;

    protected override void OnCreated()
    {
        GameManager.Instance?.OnGameplayStart.Add(Begin);
        GameManager.Instance?.OnGameplayStop.Add(End);
        SceneTarget.sceneWinEventStaticEvent += Win;
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(Begin);
        GameManager.Instance?.OnGameplayStop.Remove(End);
        SceneTarget.sceneWinEventStaticEvent -= Win;
    }

    void Begin()
    {
        if (Alive(drive))
            drive.IsLive = true;
    }

    void End() => drive.OrNull()?.IsOver = true;

    void Win(SceneObject by)
    {
        if (Alive(drive))
            drive.IsLive = false;
    }
}
