using Hurtle.Levels;

namespace Hurtle.Modes.LiveOps;

/// <summary>Shows a mission while its ramp is drawn, as the vehicle drives over it, and at the target.</summary>
public sealed class MissionCamera : GlidingCamera
{
    /// <summary>Views, in the world; the last one is seen from the target.</summary>
    public View drawing = new(), onRamp = new(), atTarget = new();

    /// <summary>The vehicle is seen on the ramp from so many metres before the lip on.</summary>
    public float rampFrom = 12;

    LiveOpsSlowMotionTrigger? near;
    LiveOpsTarget? target;

    protected override View? Wanted =>
        LiveOpsManager.Instance is { win: true } || near.OrNull() is { slowMoEnabled: true } ? atTarget
        : !GameManager.wasInGameplay ? drawing
        : GameManager.inGameplay && !JumpTrigger.isTriggered && Played.Current?.Position.Z > -rampFrom ? onRamp
        : null;

    protected override Vector3 OriginOf(View view) => view == atTarget && Alive(target) ? target.Transform.Position : Vector3.Zero;

    protected override void OnFirstFrame()
    {
        near = Find.First<LiveOpsSlowMotionTrigger>();
        target = Find.First<LiveOpsTarget>();
        base.OnFirstFrame();
    }
}
