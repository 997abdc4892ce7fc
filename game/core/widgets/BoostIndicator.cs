/*
 * Compares the vehicle's boost with the image's own Enabled flag in each frame, and shows or hides
 * the mark accordingly.
 */
using Tumble.Input;
using Tumble.UI;

namespace Hurtle;

/// <summary>A mark on the screen while the vehicle's boost is on; after a short tap too it can be seen.</summary>
public sealed class BoostIndicator : Component
{
    /// <summary>
    /// Counted from the last Show: a boost of 0.05 s stays visible until more than 0.15 s have
    /// passed.
    /// </summary>
    const float ShownAtLeast = 0.15f;

    public Graphic? indicatorImage;
    public SceneObject? indicatorObject;
    public AuthoredEvent OnBoostEnabled = new(), OnBoostDisabled = new();

    float enableTime;

    protected override void OnFrame()
    {
        if (!Alive(indicatorImage) || NewCarCounterManager.Instance?.CarScript is not { } vehicle)
            return;
        bool isBoosting = vehicle.addFlyingBoost;
        // A press after a jump shows the mark even without boost, and repeats Show while it holds,
        // which renews enableTime and raises OnBoostEnabled again.
        if (isBoosting && !indicatorImage.Enabled || vehicle.afterJump && Controls.PointerPressed)
            Show();
        else if (!isBoosting && indicatorImage.Enabled && Clock.Now - enableTime > ShownAtLeast)
            Hide();
    }

    void Show()
    {
        indicatorImage!.Enabled = true;
        indicatorObject.OrNull()?.SetActive(true);
        enableTime = Clock.Now;
        OnBoostEnabled.Invoke();
    }

    void Hide()
    {
        indicatorImage!.Enabled = false;
        indicatorObject.OrNull()?.SetActive(false);
        OnBoostDisabled.Invoke();
    }
}
