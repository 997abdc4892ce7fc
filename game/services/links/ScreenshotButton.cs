using Tumble.UI;

namespace Utils.Screenshot;

/// <summary>Takes the picture of the scene's <see cref="ScreenshotController"/>.</summary>
public sealed class ScreenshotButton : Component
{
    protected override void OnFirstFrame() => Get<Button>()?.clicked.Add(static () => ScreenshotController.Instance?.OpenSharePanel());
}
