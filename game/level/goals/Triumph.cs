using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// On the pelvis of a figure of limbs: who has won turns to the camera at once, and waves. He doesn't stay where he fell: he lands on his feet,
/// gets up, or comes up from the water like a cork.
/// </summary>
public sealed class Triumph : Component, ITriggerStayed
{
    /// <summary>Metres of his hips over the ground, and below the surface of water.</summary>
    public float legs = 0.56f, depth = 0.2f;

    /// <summary>The share of the way up that he makes in a second, and m/s at most: in water, and on the ground.</summary>
    const float Lift = 6, MostInWater = 7, MostOnGround = 2.5f;

    /// <summary>m/s below which he gets up, and metres within which there has to be ground.</summary>
    const float Rest = 2.5f, Reach = 1.5f;

    /// <summary>Metres that he goes higher as long as he is upside down: his head would stand in the way.</summary>
    const float HeadRoom = 0.8f;

    /// <summary>How upright he is, 1 being fully, when his limbs need no help any more to turn along: they are heavy.</summary>
    const float Upright = 0.8f;

    /// <summary>Metres by which he bobs, seconds from one crest to the next, and the share of his speed along the ground that goes in a step.</summary>
    const float Bob = 0.08f, Swell = 1.6f, Still = 0.06f;

    /// <summary>Degrees that a limb may swing then: his arms reach higher than while he tumbles.</summary>
    const float HighArms = 160;

    float surface = float.NegativeInfinity;
    bool waves, isUp, hangs;
    Body[] limbs = [];

    /// <summary>Himself, or by his vehicle.</summary>
    static bool HasWon => GameManager.win || FinishTarget.IsDone;

    /// <summary>For a hero who hangs from something: he only turns to the camera, and waves.</summary>
    public void Hang()
    {
        hangs = true;
        LetWave();
    }

    void ITriggerStayed.OnTriggerStayed(Collider other)
    {
        if (HasWon && other.Get<WaterBody>() is { } water)
            surface = water.GetYBound();
    }

    protected override void OnStep()
    {
        if (!HasWon || Get<Body>() is not { IsKinematic: false } body)
            return;
        bool floats = Transform.Position.Y < surface + 1;
        if (!waves)
            LetWave();   // also who still flies or tumbles
        isUp |= floats || body.Velocity.Length() < Rest || Ground is null;
        if (isUp && !hangs)
            Rise(body, floats);
        WavingLimb.Turn(body, Angles.Look(Vectors.Unit(((Camera.Shown?.Transform.Position ?? default) - Transform.Position).WithY(0))));
        if (!hangs && Transform.Up.Y < Upright)
            foreach (var limb in limbs)
                limb.Velocity = body.Velocity + Vector3.Cross(body.AngularVelocity, limb.WorldCentreOfMass - body.WorldCentreOfMass);
    }

    void Rise(Body body, bool floats)
    {
        float? hips = floats ? surface - depth + Bob * MathF.Sin(Clock.Now / Swell * MathF.Tau) : Ground + (legs + HeadRoom * (1 - Transform.Up.Y) / 2) * Transform.Scale.Y;
        if (hips is not { } goal)
            return;
        float most = floats ? MostInWater : MostOnGround;
        body.Velocity = (body.Velocity * (1 - Still)).WithY(Math.Clamp((goal - Transform.Position.Y) * Lift, -most, most));
    }

    /// <summary>The height of what is below him.</summary>
    float? Ground => PhysicsWorld.Raycast(Transform.Position, -Vector3.UnitY, out var hit, Reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false) ? hit.Point.Y : null;

    void LetWave()
    {
        waves = true;
        limbs = [.. Object.AllInChildren<Body>()];
        foreach (var limb in Object.AllInChildren<WavingLimb>())
        {
            limb.Enabled = true;
            if (limb.Get<CharacterJoint>() is { Swing: > 0 } joint)
                joint.Swing = HighArms;
        }
    }
}
