namespace Hurtle.Modes.Sideview;

/// <summary>Turns from how the menu shows the level to how the run does: on the menu one looks along the way, in the run at it.</summary>
public sealed class SwingsForRun : Component
{
    /// <summary>Degrees.</summary>
    public Vector3 onMenu, inRun;

    /// <summary>Stands elsewhere on the menu: so far from its place in the run, where it is at its parent's.</summary>
    public Transform eye = null!;
    public Vector3 eyeOnMenu;

    public float seconds = 1.5f;

    float share;

    protected override void OnCreated() => Show();

    protected override void OnLateFrame()
    {
        if (!GameManager.wasInGameplay || share >= 1)
            return;
        share = MathF.Min(share + Clock.UnscaledDelta / seconds, 1);
        Show();
    }

    void Show()
    {
        float k = Ease.Smooth(0, 1, share);
        Transform.LocalEuler = Vector3.Lerp(onMenu, inRun, k);
        eye.LocalPosition = Vector3.Lerp(eyeOnMenu, Vector3.Zero, k);
    }
}
