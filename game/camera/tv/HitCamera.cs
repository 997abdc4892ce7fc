using Hurtle.Ragdolls;

namespace Hurtle.Cameras;

/// <summary>
/// A camera for a hit that is sure to come: as it is switched on it takes its place beside the player, and then only turns after him. Once he is clear
/// of his vehicle it is over: his face is seen from nearer.
/// </summary>
public sealed class HitCamera : Component
{
    /// <summary>Metres from the player to its place.</summary>
    public Vector3 distance = new(-9, 3, -9);

    /// <summary>How fast the camera turns: the share of the way that it makes in a second.</summary>
    public float turnSpeed = 7;

    /// <summary>Metres from his vehicle at which he is clear of its roof.</summary>
    const float Clear = 3;

    protected override void OnEnabled()
    {
        if (Played.Current is not { } player)
            return;
        Transform.Position = player.Position + distance;
        Transform.LookAt(player.Position + player.Velocity * 0.3f);
    }

    protected override void OnLateFrame()
    {
        if (Played.Current is not { } player)
            return;
        var vehicle = player.Object.Transform.Position;
        if (RagdollController.Ins is { ragdollEnabled: true } driver && Vector3.Distance(driver.position, vehicle) > Clear)
            Object.SetActive(false);
        else
            Transform.Rotation = Ease.Slerp(Transform.Rotation, Angles.Look(vehicle - Transform.Position), Clock.Delta * turnSpeed);
    }
}
