/*
 * Eases its object between the place where it stands at its first frame and that of endPosTrans.
 * Both are read once, so moving the target later changes nothing. OnFrame first uses up any rest,
 * then advances the time; past animationTime, TurnBack swaps the ends, or onShot destroys the
 * component.
 */
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Goes to and fro between its place and another one.</summary>
public sealed class ObstacleMove : Component
{
    public Transform? endPosTrans;

    /// <summary>Seconds for one way, and of rest at each end.</summary>
    public float animationTime = 1, intervalTime;

    /// <summary>Goes there once, and stays.</summary>
    public bool onShot;

    Vector3 start, end;
    float currentTime, currentIntervalTime;

    public float AnimationTime => animationTime;

    protected override void OnFirstFrame()
    {
        if (Get<Body>() is { } body)
        {
            body.IsKinematic = true;
            body.UseGravity = false;
        }
        start = Transform.Position;
        // Without a target both ends are the same place, and it stands still.
        end = (endPosTrans.OrNull() ?? Transform).Position;
    }

    protected override void OnFrame()
    {
        if (currentIntervalTime > 0)
        {
            currentIntervalTime -= Clock.Delta;
            return;
        }
        currentTime += Clock.Delta;
        if (currentTime > animationTime)
        {
            if (onShot)
                Destroy(this);
            else
                TurnBack();
        }
        float part = animationTime > 0 ? Ease.Smooth(0, 1, currentTime / animationTime) : 1;
        Transform.Position = Ease.Mix(start, end, part);
    }

    /// <summary>
    /// OnFrame still sets the position afterwards: with animationTime above 0 the part is then 0,
    /// which is the end just reached.
    /// </summary>
    void TurnBack()
    {
        currentTime = 0;
        currentIntervalTime = intervalTime;
        (start, end) = (end, start);
    }
}
