using Hurtle.Ragdolls;
using Tumble.Input;

namespace Hurtle;

/// <summary>The second run teaches what nobody finds by himself: who drags in flight steers. The hint stays until he did, until the crash, or for a few seconds.</summary>
public sealed class DragLesson : Component
{
    /// <summary>How many runs must have ended before the one that teaches it.</summary>
    public int afterRuns = 1;

    /// <summary>The lesson comes on the way down: where one steers there.</summary>
    public bool onSlope;

    public GuiRectAnim? hint;

    /// <summary>The hint that comes first: as long as it is there, this one waits.</summary>
    public GuiRectAnim? first;

    /// <summary>Pixels of a drag, and real seconds after the jump, or the start, at which the hint comes and goes again.</summary>
    const float Learnt = 120, Comes = 0.4f, Stays = 5;

    float? from, since;
    float goes = float.MaxValue;
    bool isOver;

    protected override void OnCreated()
    {
        if (Alive(hint))
            (hint.disableObjectOnHide, isOver) = (true, GameManager.Instance?.AttemptsEndCounter != afterRuns);
        hint.OrNull()?.HideImmediately();
    }

    protected override void OnFrame()
    {
        if (isOver || !Alive(hint))
            return;
        if (Clock.Scale == 0 || first.OrNull() is { show: true })   // another lesson has stopped time, or is told, and comes first
        {
            if (hint.show)
                hint.Hide();
            since = null;
            return;
        }
        if (hint.show && (!GameRun.Now.IsOn || Clock.Real > goes))
        {
            Forget();
            return;
        }
        if (!GameManager.inGameplay || NewCarCounterManager.Instance?.CarScript is not { } car || !onSlope && !car.afterJump || RagdollController.Ins is { IsOnFeet: true })
            return;
        since ??= Clock.Real;
        if (Clock.Real < since + Comes)
            return;
        if (onSlope && car.afterJump || !GameRules.Now.HeroIsLaunched && RagdollController.Ins is { ragdollEnabled: true })
        {
            Forget();   // the slope is over, or who was thrown out of his vehicle can't steer it
            return;
        }
        from ??= Controls.PointerPosition.X;
        isOver = Controls.PointerHeld && MathF.Abs(Controls.PointerPosition.X - from.Value) > Learnt;
        if (isOver)
            hint.Hide();
        else if (!hint.show)
        {
            hint.Show();
            goes = Clock.Real + Stays;
        }
    }

    /// <summary>For the first hit of whatever flies: nothing is steered any more.</summary>
    public void Forget()
    {
        isOver = true;
        hint.OrNull()?.Hide();
    }
}
