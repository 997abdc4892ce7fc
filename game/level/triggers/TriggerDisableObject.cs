using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle.Levels;

/// <summary>Switches off whatever comes in, or itself. Seen from the side, a car of a sling then ends its shot, and a parked one becomes a wreck.</summary>
public sealed class TriggerDisableObject : Component, ITriggerEntered, ITriggerEntered2D
{
    /// <summary>The trigger itself is switched off, in place of what came.</summary>
    public bool selfDisabe;

    public void OnTriggerEntered(Collider other) => (selfDisabe ? Object : other.Object).SetActive(false);

    public void OnTriggerEntered(Collider2D other)
    {
        if (selfDisabe)
        {
            Object.SetActive(false);
            return;
        }
        other.Object.Get<IWreckable>()?.DestroyCar();
        if (Played.Of(other) is { IsOneOfMany: true } shot)
        {
            shot.Object.SetActive(false);
            shot.End(RunEnding.Lost);
        }
        else
            other.Object.SetActive(false);
    }
}

/// <summary>Whoever takes it away leaves a wreck that counts.</summary>
public interface IWreckable
{
    void DestroyCar();
}
