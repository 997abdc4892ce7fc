using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// On the pelvis of a figure of limbs: who has won turns to the camera at once, and cheers, each time in another way. He doesn't stay where he
/// fell: he lands on his feet, gets up, or comes up from the water like a cork.
/// </summary>
public sealed class Triumph : Component, ITriggerStayed
{
    /// <summary>Metres of his hips over the ground, and below the surface of water.</summary>
    public float legs = 0.56f, depth = 0.2f;

    /// <summary>How he cheers. Without it he waves.</summary>
    public Cheers? cheers;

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

    /// <summary>Degrees that a limb may swing and twist then: his arms reach higher than while he tumbles.</summary>
    const float HighArms = 170, Twist = 120;

    /// <summary>Degrees off its pose from which on a limb hangs on its joint's end, as a head thrown back does, and the real seconds that it gets to come round by itself.</summary>
    const float Stuck = 80, Patience = 0.4f;

    float surface = float.NegativeInfinity, leap, stuckFor;
    bool waves, isUp, hangs;
    int seenCuts;
    Body[] limbs = [];
    Transform[] poses = [];
    float? podium;

    /// <summary>He has won, and is in water.</summary>
    internal bool Floats => HasWon && Transform.Position.Y < surface + 1 && !(Ground > surface);

    /// <summary>He still falls into it, or goes under.</summary>
    internal bool Sinks => Get<Body>() is { Velocity.Y: < -0.5f };

    /// <summary>The height of the water in which he is, and that of his soles as he stands.</summary>
    internal float Surface => surface;
    internal float Soles => Transform.Position.Y - legs * Transform.Scale.Y;

    /// <summary>Something comes up under him in the water: from now on he cheers at that height.</summary>
    internal void StandAt(float height) => podium = height;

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

    /// <summary>Also who still flies or tumbles. The picture cuts to him in this frame: he is to be in his pose there already.</summary>
    protected override void OnFrame()
    {
        if (!waves && HasWon && Get<Body>() is { IsKinematic: false })
            LetWave();
    }

    protected override void OnStep()
    {
        if (!waves || !HasWon || Get<Body>() is not { IsKinematic: false } body)
            return;
        bool floats = Floats || podium is not null;
        isUp |= floats || body.Velocity.Length() < Rest || Ground is null;
        if (isUp && !hangs)
            Rise(body, floats);
        WavingLimb.Turn(body, poses.Length > 0 ? ToCamera * poses[0].LocalRotation : ToCamera);
        for (int i = 1; i < poses.Length; i++)
            WavingLimb.Turn(limbs[i], limbs[i].Object.Parent!.Transform.Rotation * poses[i].LocalRotation);
        if (!hangs && (Transform.Up.Y < Upright || Floats && Sinks))   // in a fast fall they would pull him under
            foreach (var limb in limbs)
                limb.Velocity = body.Velocity + Vector3.Cross(body.AngularVelocity, limb.WorldCentreOfMass - body.WorldCentreOfMass);
    }

    /// <summary>Behind a cut he stands there in his pose: to turn round takes long in slow motion, and one would see his back.</summary>
    protected override void OnLateFrame()
    {
        if (poses.Length == 0 || CameraMove.Instance is not { Moment: WinCut win })
            return;
        stuckFor = IsStuck() ? stuckFor + Clock.UnscaledDelta : 0;
        if (win.Cuts == seenCuts && stuckFor < Patience)
            return;
        (seenCuts, stuckFor) = (win.Cuts, 0);
        if (Ground + legs * Transform.Scale.Y - Transform.Position.Y is float up and > 0)
        {
            Transform.Position += up * Vector3.UnitY;
            win.Rise(Transform, up);
        }
        Transform.Rotation = ToCamera * poses[0].LocalRotation;
        for (int i = 1; i < poses.Length; i++)
            limbs[i].Transform.Rotation = limbs[i].Object.Parent!.Transform.Rotation * poses[i].LocalRotation;
        Object.InParents<Ragdoll>()!.Close();
    }

    bool IsStuck()
    {
        for (int i = 1; i < poses.Length; i++)
            if (Angles.Between(limbs[i].Transform.LocalRotation, poses[i].LocalRotation) > Stuck)
                return true;
        return false;
    }

    Quaternion ToCamera => Angles.Look(Vectors.Unit(((Camera.Shown?.Transform.Position ?? default) - Transform.Position).WithY(0)));

    void Rise(Body body, bool floats)
    {
        float? stands = Ground + (legs + HeadRoom * (1 - Transform.Up.Y) / 2) * Transform.Scale.Y;
        float? hips = podium is { } top ? top + legs * Transform.Scale.Y
            : floats ? MathF.Max(surface - depth + Bob * MathF.Sin(Clock.Now / Swell * MathF.Tau), stands ?? float.MinValue) : stands;   // in shallow water his feet reach the ground
        if (hips is not { } goal)
            return;
        float most = floats ? MostInWater : MostOnGround;
        float before = leap;
        leap = poses.Length > 0 ? poses[0].LocalPosition.Y * Transform.Scale.Y : 0;
        body.Velocity = (body.Velocity * (1 - Still)).WithY(Math.Clamp((goal + leap - Transform.Position.Y) * Lift, -most, most) + (leap - before) / Clock.Delta);
    }

    /// <summary>The height of what is below him.</summary>
    float? Ground => PhysicsWorld.Raycast(Transform.Position, -Vector3.UnitY, out var hit, Reach, ~Layers.Mask("Ragdoll0", "Ragdoll1"), triggersToo: false) ? hit.Point.Y : null;

    void LetWave()
    {
        waves = true;
        surface = MathF.Max(surface, TriggerReset.SurfaceOfWater ?? float.NegativeInfinity);   // known before he falls in: he isn't to go under
        limbs = [.. Object.AllInChildren<Body>()];
        foreach (var limb in limbs)
            if (limb.Get<CharacterJoint>() is { Swing: > 0 } joint)
                (joint.Swing, joint.TwistMin, joint.TwistMax) = (HighArms, -Twist, Twist);
        if (cheers is not null && !hangs)
        {
            cheers.Begin();
            poses = cheers.BonesOf(limbs.Select(static limb => limb.Object));
            return;
        }
        foreach (var limb in limbs)
            limb.Get<WavingLimb>()?.Enabled = true;
    }
}
