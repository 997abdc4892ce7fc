namespace Hurtle.Modes.Sideview;

/// <summary>Turns from how the menu shows the level to how the run does: on the menu one looks along the way, in the run at it.</summary>
public sealed class SwingsForRun : Component
{
    /// <summary>Degrees.</summary>
    public Vector3 onMenu, inRun;

    public float seconds = 1.5f;

    float share;

    protected override void OnCreated() => Transform.LocalEuler = onMenu;

    protected override void OnLateFrame()
    {
        if (!GameManager.wasInGameplay || share >= 1)
            return;
        share = MathF.Min(share + Clock.UnscaledDelta / seconds, 1);
        Transform.LocalEuler = Vector3.Lerp(onMenu, inRun, Ease.Smooth(0, 1, share));
    }
}
