using Hurtle.Modes.LiveOps;
using Tumble.Drawing;

namespace Hurtle.Modes.Sideview;

/// <summary>Beside the targets of a place with a sling: also shows what became of him once the last shot is spent.</summary>
public sealed class SlingEndings : MissionEndings
{
    public SceneObject[] lost = [];

    /// <summary>Where the eye is with the result of a loss in a tall window. Its title is one line, so he is higher, and the card hides less of what he sits on.</summary>
    public Transform tallWithLoss = null!;

    static readonly PerRun<SlingEndings?> instance = new(null);

    public static SlingEndings? Instance => instance.OrFound();

    protected override void OnCreated() => instance.Value = this;

    internal void ShowLoss() => Show(lost, tallWithLoss);

    protected override Camera? TakeEye()
    {
        SlingshotController.Instance?.HideDrivers();
        CameraMove2D.Instance?.Enabled = false;
        RunViews.Known?.Enabled = false;
        return RunViews.Known?.eye;
    }
}
