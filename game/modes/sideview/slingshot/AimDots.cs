namespace Hurtle.Modes.Sideview;

/// <summary>Dots on the way that the car would take, while the band is pulled.</summary>
public sealed class AimDots : Component
{
    /// <summary>Seconds of the flight at the first dot, and from each one to the next.</summary>
    public float from = 0.7f, step = 0.11f;

    SceneObject[] dots = [];
    bool isShown = true;

    protected override void OnCreated() => dots = [.. Object.Children];

    protected override void OnLateFrame()
    {
        bool aims = SlingshotController.Known is { IsPulled: true };
        if (aims != isShown)
            foreach (var dot in dots)
                dot.SetActive(aims);
        isShown = aims;
        if (!aims)
            return;
        for (int i = 0; i < dots.Length; i++)
            dots[i].Transform.Position = SlingshotController.Known!.WayAfter(from + i * step);
    }
}
