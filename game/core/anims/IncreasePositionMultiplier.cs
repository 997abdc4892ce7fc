using Tumble.Input;

namespace Hurtle;

/// <summary>Lets the animation on its object move further and further while the player does nothing: a hint where to press.</summary>
public sealed class IncreasePositionMultiplier : Component
{
    /// <summary>The upper left and lower right corners of an area; outside it nothing grows.</summary>
    public Transform? startAreaPoint, endAreaPoint;

    /// <summary>Seconds of game time without a press until it begins.</summary>
    public float idleTimeToStart = 5;

    public float targetPositionCurveMultiplier = 2;

    /// <summary>Part of the way a second, while growing and while the player holds anything.</summary>
    public float increaseSpeed = 1, decreaseSpeed = 1;

    AnimatedObject? anim;
    GuiRectAnim? panel;
    float startMultiplier, beginsAt;
    bool isGrowing;

    protected override void OnCreated()
    {
        anim = Get<AnimatedObject>();
        if (anim is null)
        {
            Destroy(this);
            return;
        }
        startMultiplier = anim.positionCurveMultiplier;
        panel = Object.InParents<GuiRectAnim>();
        panel?.OnShowStartEvent.Add(StartTime);
    }

    protected override void OnEnabled()
    {
        if (panel is null or { show: true })
            StartTime();
    }

    protected override void OnDestroyed() => panel.OrNull()?.OnShowStartEvent.Remove(StartTime);

    public void StartTime()
    {
        isGrowing = false;
        beginsAt = Clock.Now + idleTimeToStart;
        if (Alive(anim))
            anim.positionCurveMultiplier = startMultiplier;
    }

    protected override void OnFrame()
    {
        if (isGrowing)
            Grow();
        else if (Controls.AnyHeld || Controls.AnyPressed || !IsInArea())
            StartTime();
        else
            isGrowing = Clock.Now >= beginsAt;
    }

    void Grow()
    {
        bool isHeld = Controls.AnyHeld;
        anim!.positionCurveMultiplier = Ease.Mix(anim.positionCurveMultiplier, isHeld ? startMultiplier : targetPositionCurveMultiplier,
            Clock.Delta * (isHeld ? decreaseSpeed : increaseSpeed));
    }

    bool IsInArea()
    {
        if (!Alive(startAreaPoint) || !Alive(endAreaPoint))
            return true;
        var (at, start, end) = (Transform.Position, startAreaPoint.Position, endAreaPoint.Position);
        return at.X > start.X && at.X < end.X && at.Y < start.Y && at.Y > end.Y;
    }
}
