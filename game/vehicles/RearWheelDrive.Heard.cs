/*
 * Hands physics callbacks to takeOff and hits, which Init creates through MakeParts; a trigger or
 * contact before that is ignored.
 */
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>What physics tells the vehicle.</summary>
public sealed partial class RearWheelDrive : ITriggerEntered, IContactEntered, IContactStayed
{
    public void OnTriggerEntered(Collider other) => takeOff?.Enter(other);
    public void OnContactEntered(Contact contact) => hits?.Touch(contact);
    public void OnContactStayed(Contact contact) => hits?.Scrape(contact);
}
