using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>As the vehicle comes, what is loose below its object starts to fall, one after another.</summary>
public sealed class RockFall : Component, ITriggerEntered
{
    /// <summary>Seconds from one rock to the next, and the speed with which each starts, in m/s.</summary>
    public float interval = 0.4f;
    public Vector3 push;

    bool hasBegun;

    public void OnTriggerEntered(Collider other)
    {
        if (hasBegun || !Player.IsOnVehicleLayer(other))
            return;
        hasBegun = true;
        Run(Fall());
    }

    IEnumerator Fall()
    {
        foreach (var rock in Object.AllInChildren<KinematicRigidbodyController>())
        {
            if (!Alive(rock) || rock.Rigid is not { IsKinematic: true } body)
                continue;
            rock.ActivateRigidBody();
            body.Velocity = Transform.ToWorldDirection(push);
            yield return Wait.Seconds(interval);
        }
    }
}
