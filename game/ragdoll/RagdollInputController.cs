using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>On a limb: while the screen is held it takes up a pose, for as long as its strength lasts.</summary>
public sealed class RagdollInputController : Component
{
    /// <summary>Degrees, seen from the limb above it.</summary>
    public Vector3 inputTargetRotation;

    /// <summary>Seconds for which it turns in each hold, and the share of the way that it makes in one.</summary>
    public float animDurationTime = 0.75f, lerpSpeedFactor = 14;

    Quaternion goal;
    Body? body;
    CharacterJoint? joint;
    Interpolation usual;
    float animTimeCursor;
    bool wasHeld;

    protected override void OnCreated()
    {
        (body, joint) = (Get<Body>(), Get<CharacterJoint>());
        goal = Angles.ToTurn(inputTargetRotation);
        usual = body?.Interpolation ?? default;
    }

    protected override void OnStep()
    {
        if (!GameManager.inGameplay || body is not { IsKinematic: false })
            return;
        bool isHeld = Controls.PointerHeld;
        if (isHeld != wasHeld)
        {
            wasHeld = isHeld;
            animTimeCursor = 0;
            Loosen(isHeld);
        }
        if (!isHeld || animTimeCursor >= animDurationTime)
            return;
        animTimeCursor += Clock.FixedStep;
        if (animTimeCursor >= animDurationTime)
            Loosen(false);
        else
            Transform.LocalRotation = Ease.Mix(Transform.LocalRotation, goal, Clock.FixedStep * lerpSpeedFactor);
    }

    /// <summary>While it turns, nothing else is to put it right.</summary>
    void Loosen(bool loose)
    {
        body!.Interpolation = loose ? Interpolation.None : usual;
        if (Alive(joint))
            joint.Projection = !loose;
    }
}
