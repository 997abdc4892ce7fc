using Hurtle.Levels;
using Tumble.Audio;
using Tumble.Drawing;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// The real ramp that follows the drawn line: a chain of pieces, each the first child of the one before, so whatever turns it turns all that
/// follow. It moves the place of the jump to its end.
/// </summary>
public sealed class DrawedRampController : Component
{
    /// <summary>Metres from the last piece's beginning to the jump.</summary>
    const float ToJump = 5;

    /// <summary>By which each next piece sounds higher, if this has a sound.</summary>
    const float PitchStep = 0.05f;

    /// <summary>Degrees between the line's turn and the ramp's.</summary>
    public float angleDiff;

    public int partsCount = 20;

    /// <summary>The place where vehicles leave the ramp; if none is named, the level's only one.</summary>
    public Transform? jumpTriggerTrans;

    /// <summary>By how many degrees a new piece still hangs down, by seconds of real time.</summary>
    public Curve unfolding = new();

    readonly List<Transform> rampParts = [];
    Renderer? firstRampRend;
    int shown, unfoldingPart;
    double unfoldingSince;
    float unfoldingAngle;
    bool inited;

    protected override void OnFirstFrame() => Init();

    public void Init()
    {
        if (inited)
            return;
        inited = true;
        jumpTriggerTrans ??= Find.First<JumpTrigger>()?.Transform;
        for (var piece = Object; rampParts.Count < partsCount; piece = piece.Children[0])
        {
            rampParts.Add(piece.Transform);
            if (piece.Children.Count == 0)
                break;
        }
        firstRampRend = Get<Renderer>();
        Show(0, false);
        for (int i = 1; i < rampParts.Count; i++)
            Show(i, false);
        PlaceJump(Transform.Position.Z);
        Enabled = false;
    }

    /// <summary>Turns the pieces as the line's are turned, and hides those for which it has none.</summary>
    public void InitRamp(ReadOnlySpan<float> angles)
    {
        Init();
        float farthest = Transform.Position.Z;
        int pieces = 0;
        for (int i = 0; i < Math.Min(angles.Length, rampParts.Count); i++)
        {
            bool isDrawn = angles[i] != LineCreator.NoPiece;
            if (isDrawn)
            {
                Turn(i, angles[i]);
                farthest = MathF.Max(farthest, rampParts[i].Position.Z);
                pieces++;
            }
            Show(i, isDrawn);
        }
        PlaceJump(farthest);
        if (pieces == shown + 1 && unfolding.Keys.Count > 0)
            Unfold(pieces - 1, angles[pieces - 1]);
        shown = pieces;
    }

    void Turn(int part, float angle) => rampParts[part].Rotation = Angles.ToTurn(new Vector3(-(angle + angleDiff), 0, 0));

    void Show(int part, bool isShown)
    {
        if (part > 0)
            rampParts[part].Object.SetActive(isShown);
        else if (Alive(firstRampRend))
            firstRampRend.Enabled = isShown;
    }

    void PlaceJump(float end)
    {
        if (Alive(jumpTriggerTrans))
            jumpTriggerTrans.Position = jumpTriggerTrans.Position with { Z = end + jumpTriggerTrans.LocalScale.Z / 2 + ToJump };
    }

    void Unfold(int part, float angle)
    {
        if (Get<AudioSource>() is { } clack)
        {
            clack.Pitch = 1 + part * PitchStep;
            clack.Play();
        }
        (unfoldingPart, unfoldingAngle, unfoldingSince) = (part, angle, Clock.RealTime);
        Enabled = true;
        OnFrame();
    }

    protected override void OnFrame()
    {
        float passed = Clock.RealSince(unfoldingSince);
        Enabled = passed < unfolding.Keys[^1].Time;
        Turn(unfoldingPart, unfoldingAngle - (Enabled ? unfolding.At(passed) : 0));
    }
}
