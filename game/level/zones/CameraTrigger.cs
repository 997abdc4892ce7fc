using Tumble.Physics;

namespace Hurtle;

/// <summary>Calls what its level wants as soon as something on its layers rolls through.</summary>
public sealed class CameraTrigger : Component, ITriggerEntered
{
    /// <summary>Who counts.</summary>
    public LayerMask layerMask;
    public AuthoredEvent OnTriggerEnterEvent = new();

    public void OnTriggerEntered(Collider other)
    {
        if (layerMask.Contains(other.Object.Layer))
            OnTriggerEnterEvent.Invoke();
    }
}
