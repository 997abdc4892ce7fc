using Tumble.Physics;

namespace Hurtle;

/// <summary>Lets a ragdoll be heard when it hits something, and tells whose it is. Sits on its pelvis.</summary>
public sealed class RagdollSoundController : Component, IContactEntered
{
    /// <summary>Each hit that isn't one with the vehicle.</summary>
    public static event Action<Contact>? OnRagollHitEvent;

    /// <summary>The driver whose body it is.</summary>
    public RagdollController? MyRagdollController => Object.InParents<RagdollController>();

    public void OnContactEntered(Contact contact) => PlayHitSound(contact);
    public void PlayHitSound(Contact contact) => Events.Raise(OnRagollHitEvent, contact);

    internal static void Reset() => OnRagollHitEvent = null;
}
