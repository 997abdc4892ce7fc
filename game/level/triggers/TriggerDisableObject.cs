using Tumble.Physics;

namespace Hurtle;

/// <summary>Switches off whatever comes in, or itself.</summary>
public sealed partial class TriggerDisableObject : Component, ITriggerEntered
{
    /// <summary>Itself, in place of what came.</summary>
    public bool selfDisabe;

    public void OnTriggerEntered(Collider other) => (selfDisabe ? Object : other.Object).SetActive(false);
}
