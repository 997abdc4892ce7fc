using Hurtle.Ragdolls;

namespace Hurtle.Cameras;

/// <summary>
/// A camera for a hit that is sure to come: as it is switched on it takes its place beside the player, and then only turns after him. Once he is out of
/// his vehicle it is over: his face is seen from nearer.
/// </summary>
public sealed class HitCamera : Component
{
    /// <summary>Metres from the player to its place.</summary>
    public Vector3 distance = new(-9, 3, -9);

    /// <summary>How fast the camera turns: the share of the way that it makes in a second.</summary>
    public float turnSpeed = 7;

    protected override void OnEnabled()
    {
        if (Played.Current is not { } player)
            return;
        Transform.Position = player.Position + distance;
        Transform.LookAt(player.Position + player.Velocity * 0.3f);
    }

    protected override void OnLateFrame()
    {
        if (RagdollController.Ins is { animatedRagdollEnabled: true } or { physicRagdollEnabled: true })
        {
            Object.SetActive(false);
            return;
        }
        if (Played.Current is { } player)
            Transform.Rotation = Ease.Slerp(Transform.Rotation, Angles.Look(player.Object.Transform.Position - Transform.Position), Clock.Delta * turnSpeed);
    }
}
