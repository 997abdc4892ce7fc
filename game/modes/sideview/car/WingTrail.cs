using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Modes.Sideview;

/// <summary>The car's wing draws its way into the air as long as one holds: not along the ground, and not once it has come off.</summary>
public sealed class WingTrail : Component
{
    public Trail trail = null!;
    public MeshRenderer wing = null!;

    protected override void OnFrame() => trail.IsEmitting = Controls.AnyHeld && Played.Current is { IsInAir: true } && ShedsParts.HangsOn(wing);
}
