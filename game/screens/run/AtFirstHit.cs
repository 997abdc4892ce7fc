using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Screens;

/// <summary>
/// What changes on the screen when the player first hits something after the jump, in his vehicle, out of it, or already tumbling: from then
/// on the crash is the show.
/// </summary>
public sealed class AtFirstHit : Component
{
    public AuthoredEvent happens = new();

    protected override void OnCreated()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += Happen;
        RagdollController.OnRagdollFirstHitEvent += Happen;
        RagdollSoundController.OnRagollHitEvent += Happen;
        InjuryScript.OnBoneHit += Happen;   // a trampoline throws him on without a hit, and may break his bones
    }

    protected override void OnDestroyed() => Forget();

    void Happen(Contact contact) => Happen();

    void Happen()
    {
        Forget();
        happens.Invoke();
    }

    void Forget()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent -= Happen;
        RagdollController.OnRagdollFirstHitEvent -= Happen;
        RagdollSoundController.OnRagollHitEvent -= Happen;
        InjuryScript.OnBoneHit -= Happen;
    }
}
