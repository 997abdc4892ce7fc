namespace Hurtle.Levels;

/// <summary>Lets the decoration of a finish grow or shrink when an event says so.</summary>
public sealed class FinishGreenFieldAnimation : Component
{
    /// <summary>A little past the end, so that it is reached.</summary>
    const float Goal = 1.01f;

    /// <summary>The share of what is left that goes by in a second.</summary>
    public float speed = 10;

    /// <summary>The things that change their size, and from which size to which: in the same order.</summary>
    public Transform[] transToScale = [];
    public Vector3[] scale0 = [], scale1 = [];

    public SceneObject? objectToEnableOnAnimStart, objectToDisableOnAnimStart, objectToDisableOnAnimEnd;

    float lerpFactor;

    protected override void OnFirstFrame() => Enabled = false;

    public void StartAnimation()
    {
        lerpFactor = 0;
        objectToEnableOnAnimStart.OrNull()?.SetActive(true);
        objectToDisableOnAnimStart.OrNull()?.SetActive(false);
        Enabled = true;
    }

    protected override void OnFrame()
    {
        lerpFactor = Ease.Mix(lerpFactor, Goal, Clock.Delta * speed);
        for (int i = 0; i < transToScale.Length && i < scale0.Length && i < scale1.Length; i++)
            transToScale[i].LocalScale = Ease.Mix(scale0[i], scale1[i], lerpFactor);
        if (lerpFactor <= 1)
            return;
        objectToDisableOnAnimEnd.OrNull()?.SetActive(false);
        Enabled = false;
    }
}
