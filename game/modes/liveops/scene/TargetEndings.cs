using Hurtle.Levels;
using Tumble.Drawing;

namespace Hurtle.Modes.LiveOps;

/// <summary>Where the target of a drawn ramp stood: there its driver comes down.</summary>
public sealed class TargetEndings : MissionEndings
{
    /// <summary>What is left of the target. It would lie in his way, as would his vehicle.</summary>
    public SceneObject? rubble;

    protected override Camera? TakeEye()
    {
        rubble.OrNull()?.SetActive(false);
        if (Player.Vehicle is { } vehicle)
        {
            vehicle.Driver.OrNull()?.Object.SetActive(false);
            vehicle.Object.SetActive(false);
        }
        if (Find.First<MissionCamera>() is not { } camera)
            return null;
        camera.Enabled = false;
        return camera.Get<Camera>();
    }
}
