using Tumble.UI;

namespace Hurtle;

/// <summary>The shadow of something that jumps on a canvas: smaller and fainter as it comes down to it, wider and fainter as it rises.</summary>
public sealed class AnimatedShadow : Component
{
    /// <summary>The thing that casts the shadow. At its height at the start the shadow has its own size.</summary>
    public Transform? targetTrans;

    /// <summary>The shadow's size with the thing on the ground, and with the thing twice as high as at the start.</summary>
    public float bottomScaleFactor = 0.5f, upperScaleFactor = 2;

    /// <summary>Opacity from the ground up to the start's height, and on to twice that.</summary>
    public Curve bottomAlphaCurve = Curve.Linear(0, 0, 1, 1), upperAlphaCurve = Curve.Linear(0, 1, 1, 0);

    CanvasGroup group = null!;
    Vector3 restPosition, restScale;
    float shift, startHeight;

    protected override void OnFirstFrame()
    {
        if (!Alive(targetTrans))
        {
            Destroy(this);
            return;
        }
        group = Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        group.isInteractable = group.blocksPointer = group.ignoresParents = false;
        restPosition = Transform.LocalPosition;
        restScale = Transform.LocalScale;
        shift = restPosition.X - targetTrans.LocalPosition.X;
        startHeight = MathF.Max(MathF.Abs(targetTrans.LocalPosition.Y - restPosition.Y), 0.001f);
    }

    protected override void OnFrame()
    {
        if (!Alive(targetTrans))
            return;
        var target = targetTrans.LocalPosition;
        float height = (target.Y - restPosition.Y) / startHeight;
        Transform.LocalPosition = restPosition.WithX(target.X + shift);
        bool isBelow = height <= 1;
        Transform.LocalScale = restScale * (isBelow ? Ease.Mix(bottomScaleFactor, 1, height) : Ease.Mix(1, upperScaleFactor, height - 1));
        group.alpha = isBelow ? bottomAlphaCurve.At(height) : upperAlphaCurve.At(height - 1);
    }
}
