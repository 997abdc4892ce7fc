namespace Hurtle.Modes.Sideview;

/// <summary>
/// How the camera looks at the car: on the menu along the way, in the run from the side, and after a lost one so that the car lies above the
/// result. It swings from one to the next.
/// </summary>
public sealed class RunViews : Component
{
    public sealed class View
    {
        /// <summary>Degrees that the rig is turned.</summary>
        public Vector3 turn;

        /// <summary>Metres from where the rig holds the eye, along the eye's own axes.</summary>
        public Vector3 eye;
    }

    public View onMenu = new(), inRun = new(), afterLoss = new();
    public Transform eye = null!;

    /// <summary>That a swing takes.</summary>
    public float seconds = 1.5f;

    View from = null!, to = null!;
    float share = 1;

    protected override void OnCreated()
    {
        from = to = onMenu;
        Show();
    }

    View Wanted => !GameManager.wasInGameplay ? onMenu : GameManager.inGameplay || FinishTrigger.IsDone ? inRun : afterLoss;

    protected override void OnLateFrame()
    {
        if (Wanted != to)
        {
            from = new View { turn = Transform.LocalEuler, eye = eye.LocalPosition };
            (to, share) = (Wanted, 0);
        }
        if (share >= 1)
            return;
        share = MathF.Min(share + Clock.UnscaledDelta / seconds, 1);
        Show();
    }

    void Show()
    {
        float k = Ease.Smooth(0, 1, share);
        Transform.LocalEuler = Vector3.Lerp(from.turn, to.turn, k);
        eye.LocalPosition = Vector3.Lerp(from.eye, to.eye, k);
    }
}
