using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On what lets vehicles through and drivers not, as a trampoline: whom his vehicle has carried below it lies on top once he has lost, where it would hide him else.</summary>
public sealed class BearsLoser : Component
{
    /// <summary>The box in and below which he can't stay, in metres; it stands on the node.</summary>
    public Vector3 size = Vector3.One;

    /// <summary>Metres over the top to his lowest limb's middle, and from the top down to the middle of who lies on it as he should.</summary>
    const float Over = 0.3f, Sunk = 0.1f;

    protected override void OnStep()
    {
        if (CameraMove.Instance is not { cameraState: CameraMove.State.finish } || GameManager.win || RagdollController.Ins is not { physicRagdollEnabled: true, ragdollObject: { } figure } driver)
            return;
        var at = Transform.ToLocal(driver.position);
        float top = Transform.ToWorld(size.Y * Vector3.UnitY).Y;
        if (MathF.Abs(at.X) < size.X / 2 && MathF.Abs(at.Z) < size.Z / 2 && driver.position.Y < top - Sunk)
            Lift(figure.Get<Ragdoll>()!.Limbs, top + Over);
    }

    static void Lift(IReadOnlyList<Body> limbs, float height)
    {
        float lowest = float.MaxValue;
        foreach (var limb in limbs)
            lowest = MathF.Min(lowest, limb.Transform.Position.Y);
        Span<Vector3> places = stackalloc Vector3[limbs.Count];
        for (int i = 0; i < limbs.Count; i++)
            places[i] = limbs[i].Transform.Position + (height - lowest) * Vector3.UnitY;
        for (int i = 0; i < limbs.Count; i++)   // each takes along those that hang on it
        {
            limbs[i].Transform.Position = places[i];
            limbs[i].Velocity = default;
        }
    }
}
