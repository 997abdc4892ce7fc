using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>On the head of a limp body: however he lies, he turns it to us as far as his neck lets him. What he answers to somebody comes on top.</summary>
public sealed class LooksAtUs : Component
{
    /// <summary>Degrees that he turns his head to a side, and up or down.</summary>
    const float Aside = 85, Up = 35;

    /// <summary>The share of the way that he turns it in a second.</summary>
    const float Rate = 7;

    /// <summary>How far behind him we have to be, 1 at most, for him to stay with the side to which he looks: over the other shoulder he would see no more.</summary>
    const float Behind = 0.5f;

    CharacterJoint neck = null!;
    Body head = null!;
    WavingLimb? wave;
    float yaw, pitch;

    protected override void OnCreated() => (neck, head, wave) = (Get<CharacterJoint>()!, Get<Body>()!, Get<WavingLimb>());

    protected override void OnStep()
    {
        var camera = head.IsKinematic || GameManager.win ? null : Camera.Shown;
        wave?.IsLed = camera is not null;
        if (camera is null)
            return;
        if (neck.TwistMax < Aside)
            (neck.TwistMin, neck.TwistMax, neck.Swing) = (-Aside, Aside, MathF.Max(neck.Swing, Up));
        var chest = Object.Parent!.Transform.Rotation;
        var eye = Vector3.Transform(Vectors.Unit(camera.Transform.Position - Transform.Position), Quaternion.Inverse(chest));
        float side = eye.Z < -Behind ? MathF.CopySign(Aside, yaw) : Math.Clamp(float.RadiansToDegrees(MathF.Atan2(eye.X, eye.Z)), -Aside, Aside);
        float share = MathF.Min(Rate * Clock.Delta, 1);
        yaw += (side - yaw) * share;
        pitch += (Math.Clamp(-float.RadiansToDegrees(MathF.Asin(Math.Clamp(eye.Y, -1, 1))), -Up, Up) - pitch) * share;
        WavingLimb.Turn(head, chest * Angles.ToTurn(pitch, yaw, 0) * Angles.ToTurn(wave is { Enabled: true } ? wave.Swung : default));
    }
}
