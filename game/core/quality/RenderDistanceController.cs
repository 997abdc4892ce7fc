using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle;

/// <summary>Keeps things hidden until whom the camera follows comes near. Then they stay.</summary>
public sealed class RenderDistanceController : Component
{
    /// <summary>The objects that are hidden.</summary>
    public List<SceneObject> sceneObjectsToControll = [];

    /// <summary>What this object itself shows is hidden too.</summary>
    public bool includeOwnSceneObject;

    /// <summary>How near it must be to be shown, in metres; 0: all is there from the start.</summary>
    public float renderDistance = 150;

    /// <summary>Seconds between two looks, more or less, so that not all look in the same frame.</summary>
    public float visibilityInterval = 1;

    /// <summary>Hides nothing where the machine is strong enough for high quality.</summary>
    public bool onlyOnSlowDevices;

    Renderer? ownRenderer;
    bool isVisibled;
    float nextCheck;

    protected override void OnFirstFrame()
    {
        if (onlyOnSlowDevices && QualityManager.DefaultQualityLevel == 1)
        {
            Enabled = false;
            return;
        }
        ownRenderer = includeOwnSceneObject ? Get<Renderer>() : null;
        if (renderDistance > 0)
            CheckVisibility();
        else
            Show(true);
    }

    protected override void OnFrame()
    {
        if (Clock.SinceLoad <= nextCheck)
            return;
        nextCheck = Clock.SinceLoad + visibilityInterval + Dice.Real(-0.1f, 0.1f);
        CheckVisibility();
    }

    /// <summary>Without a camera, or somebody whom it follows, all stays as it is.</summary>
    public void CheckVisibility()
    {
        if (!isVisibled && CameraMove.Instance?.target.OrNull() is { } seen)
            Show(Vector3.Distance(seen.Position, Transform.Position) < renderDistance);
    }

    void Show(bool isNear)
    {
        isVisibled = isNear;
        sceneObjectsToControll.SetActive(isNear);
        if (Alive(ownRenderer))
            ownRenderer.Enabled = isNear;
        Enabled = !isNear;
    }
}
