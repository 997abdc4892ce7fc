using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A camera that can stay behind for a moment, and look on.</summary>
public interface IEventCamera
{
    /// <param name="duration">Seconds.</param>
    /// <param name="newCameraFactor">On its usual distance, as long as it lasts.</param>
    void ShowEventMode(float duration, float newCameraFactor);
}

/// <summary>Something that is seen from further away the longer it rolls.</summary>
public interface ISeenFromAfar
{
    /// <summary>A factor on the camera's distance; 1 is near.</summary>
    float cameraDistanceFactor { get; set; }
}

/// <summary>Calls what its level wants as soon as something on its layers rolls through. The camera may stay there and look after it.</summary>
public sealed class CameraTrigger : Component, ITriggerEntered, ITriggerStayed
{
    /// <summary>Layers of those who set it off.</summary>
    public LayerMask layerMask;
    public AuthoredEvent OnTriggerEnterEvent = new();

    /// <summary>The camera stays, for so many seconds and at so many times its usual distance.</summary>
    public bool showEventMode;
    public float eventModeDuration = 2, cameraDistanceFactor = 1;

    /// <summary>What rolls here is seen from near.</summary>
    public bool reduceCameraDistance;

    public void OnTriggerEntered(Collider other)
    {
        if (!layerMask.Contains(other.Object.Layer))
            return;
        OnTriggerEnterEvent.Invoke();
        CallEvent();
    }

    /// <summary>For a level's events too.</summary>
    public void CallEvent()
    {
        if (showEventMode)
            Find.First<IEventCamera>()?.ShowEventMode(eventModeDuration, cameraDistanceFactor);
    }

    public void OnTriggerStayed(Collider other)
    {
        if (reduceCameraDistance && layerMask.Contains(other.Object.Layer) && other.Object.Get<ISeenFromAfar>() is { } rolling)
            rolling.cameraDistanceFactor = 1;
    }
}
