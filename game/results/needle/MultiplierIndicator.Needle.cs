using Tumble.UI;

namespace Hurtle.Results;

/// <summary>What the player sees move: a needle that turns or slides, a handle, and a bar of lights.</summary>
public sealed partial class MultiplierIndicator
{
    /// <summary>A needle that turns, by these degrees over the sweep.</summary>
    public Transform? indicatorRotateTrans;
    public Curve indicatorRotateCurve = new(new(0, 90), new(0.5f, -90), new(1, 90));

    /// <summary>A needle that slides, to these x over the sweep.</summary>
    public Transform? indicatorMoveTrans;
    public Curve indicatorMoveCurve = new(new(0, -200), new(0.5f, 200), new(1, -200));

    /// <summary>The mixer's handle, which moves to these y over the sweep, or x.</summary>
    public Transform? indicatorBlenderTrans;
    public Curve indicatorBlenderMoveYCurve = new(new(0, 0), new(0.5f, -450), new(1, -900));
    public bool blenderXAxis;

    /// <summary>Where the needle comes to rest for each slot: in its middle, or nudged to the next slot if it has nearly reached that.</summary>
    public float[] indicatorMoveFinallyPos = [];
    public bool indicatorMoveFinallyOnlyCenter, indicatorMoveFinallyUseY;

    /// <summary>The object whose pictures are the lights, from below.</summary>
    public Transform? indicatorImagesParent;
    public Curve indicatorAlphaTargetCurve = new(new(0, 0), new(0.5f, 1), new(1, 0));

    /// <summary>Lights that fade out below the lit one, down to the first of these opacities.</summary>
    public int fadeOutCount = 3;
    public Vector2 minMaxAlpha = new(0.35f, 1);

    List<Image> lights = [];
    Vector3 indicatorMovePos;

    Transform? Moved => indicatorMoveTrans.OrNull() ?? indicatorBlenderTrans.OrNull();

    void TakeParts()
    {
        indicatorMovePos = (indicatorBlenderTrans.OrNull() ?? indicatorMoveTrans.OrNull())?.LocalPosition ?? Vector3.Zero;
        if (Alive(indicatorImagesParent))
            lights = indicatorImagesParent.Object.AllInChildren<Image>(inactiveToo: true);
    }

    void PlaceNeedle()
    {
        if (Alive(indicatorRotateTrans))
            indicatorRotateTrans.LocalEuler = new Vector3(0, 0, indicatorRotateCurve.At(PositionNormalized));
        if (Alive(indicatorMoveTrans))
            indicatorMoveTrans.LocalPosition = indicatorMovePos = indicatorMovePos with { X = indicatorMoveCurve.At(PositionNormalized) };
        if (!Alive(indicatorBlenderTrans))
            return;
        float way = indicatorBlenderMoveYCurve.At(PositionNormalized);
        indicatorBlenderTrans.LocalPosition = indicatorMovePos = blenderXAxis ? indicatorMovePos with { X = way } : indicatorMovePos with { Y = way };
    }

    void ShowLights()
    {
        if (lights.Count == 0)
            return;
        float level = indicatorAlphaTargetCurve.At(PositionNormalized), step = 1f / lights.Count;
        int lit = lights.Count - 1;
        for (; lit > 0 && lit * step > level; lit--)
            SetAlpha(lit, 0);
        if (lit + 1 < lights.Count)
            SetAlpha(lit + 1, minMaxAlpha.Y * Math.Clamp((level - lit * step) * lights.Count, 0, 1));
        for (int below = 0; below <= fadeOutCount && lit - below >= 0; below++)
            SetAlpha(lit - below, Ease.Mix(minMaxAlpha.Y, minMaxAlpha.X, below / (float)Math.Max(fadeOutCount, 1)));
    }

    void SetAlpha(int light, float alpha) => lights[light].colour = lights[light].colour.WithAlpha(alpha);

    IEnumerator IndicatorMoveFinally()
    {
        const float Speed = 8, Arrived = 0.05f;
        if (indicatorMoveFinallyPos.Length == 0 || indicatorMoveFinallyPos.Length != multiplierValues.Length || Moved is not { } moved)
            yield break;
        if (!indicatorMoveFinallyOnlyCenter)
            NudgeSlot();
        float goal = indicatorMoveFinallyPos[powerMultiplierIndex], at = Coordinate(moved.LocalPosition);
        while (true)
        {
            at += (goal - at) * Math.Clamp(Clock.Delta * Speed, 0, 1);
            if (MathF.Abs(goal - at) <= Arrived)
                at = goal;
            indicatorMovePos = indicatorMoveFinallyUseY ? moved.LocalPosition with { Y = at } : moved.LocalPosition with { X = at };
            moved.LocalPosition = indicatorMovePos;
            if (at == goal)
                yield break;
            yield return null;
        }
    }

    /// <summary>A quarter of the way to the next slot counts for that slot.</summary>
    void NudgeSlot()
    {
        const float Near = 0.25f;
        float at = Coordinate(indicatorMovePos), own = indicatorMoveFinallyPos[powerMultiplierIndex];
        bool isOnWayBack = PositionNormalized >= 0.5f;
        if (isOnWayBack && powerMultiplierIndex > 0 && at < Ease.Mix(own, indicatorMoveFinallyPos[powerMultiplierIndex - 1], Near))
            powerMultiplierIndex--;
        else if (!isOnWayBack && powerMultiplierIndex < multiplierValues.Length - 1 && at > Ease.Mix(own, indicatorMoveFinallyPos[powerMultiplierIndex + 1], Near))
            powerMultiplierIndex++;
    }

    float Coordinate(Vector3 position) => indicatorMoveFinallyUseY ? position.Y : position.X;
}
