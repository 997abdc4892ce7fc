using Tumble.Drawing;

namespace Hurtle;

/// <summary>Is there in one of the two qualities only.</summary>
public sealed class QualityObject : Component
{
    /// <summary>Only what is seen of the object comes and goes; the object itself stays.</summary>
    public bool affectOnRendererInsteadOfSceneObject;

    public bool enableOnlyIfHQ = true, enableOnlyIfLQ;

    protected override void OnFirstFrame()
    {
        QualityManager.QualityChangeEvent += UpdateSceneObjectActive;
        UpdateSceneObjectActive(QualityManager.Instance?.HqEnabled ?? QualityManager.HqEnabledStatic);
    }

    protected override void OnDestroyed() => QualityManager.QualityChangeEvent -= UpdateSceneObjectActive;

    public void UpdateSceneObjectActive(bool isHigh)
    {
        if (!enableOnlyIfHQ && !enableOnlyIfLQ)
            return;
        bool isThere = enableOnlyIfLQ ? !isHigh : isHigh;
        if (!affectOnRendererInsteadOfSceneObject)
            Object.SetActive(isThere);
        else if (Get<Renderer>() is { } renderer)
            renderer.Enabled = isThere;
    }
}
