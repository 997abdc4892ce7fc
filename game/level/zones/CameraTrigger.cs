using Tumble.Physics;

namespace Hurtle;

/// <summary>Where a ball rolls through, something happens: the camera may show it, and may come close for as long as the ball is here.</summary>
public sealed class CameraTrigger : Component, ITriggerEntered, ITriggerStayed
{
    /// <summary>Who counts.</summary>
    public LayerMask layerMask;
    public AuthoredEvent OnTriggerEnterEvent = new();

    /// <summary>Another camera shows it for so many seconds, from so many times its distance.</summary>
    public bool showEventMode;
    public float eventModeDuration = 2, cameraDistanceFactor = 1;

    /// <summary>Keeps the camera near a ball that is inside.</summary>
    public bool reduceCameraDistance;

    public void OnTriggerEntered(Collider other)
    {
        if (!layerMask.Contains(other.Object.Layer))
            return;
        OnTriggerEnterEvent.Invoke();
        CallEvent();
    }

    public void CallEvent()
    {
        if (showEventMode)
            CameraController.Instance?.ShowEventMode(eventModeDuration, cameraDistanceFactor);
    }

    public void OnTriggerStayed(Collider other)
    {
        if (reduceCameraDistance && layerMask.Contains(other.Object.Layer) && other.Get<BallController>() is { } ball)
            ball.cameraDistanceFactor = 1;
    }
}
