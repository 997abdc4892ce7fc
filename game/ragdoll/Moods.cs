using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>
/// Below a driver's head: the faces that he makes once he flies. Each covers his own. Of several for one
/// feeling another comes each time.
/// </summary>
public sealed class Moods : Component
{
    /// <summary>In the air before his first hit, as something hits him, as he tumbles on, beside a lost result, and after a win.</summary>
    public List<MeshRenderer> flying = [], hurt = [], tumbling = [], lost = [], won = [];

    /// <summary>m/s by which a blow changes his head's speed, and the share of that speed to which he is used after each step.</summary>
    const float Blow = 3, Used = 0.2f;

    /// <summary>For how long it hurts: seconds of game time, and no fewer real ones.</summary>
    const float Pain = 0.45f, LeastSeen = 0.9f;

    /// <summary>One of these lists, where somebody else knows what happens to him: clips throw him about, and no blow reaches his head.</summary>
    public List<MeshRenderer>? Told { get; set; }

    List<MeshRenderer>? feeling;
    MeshRenderer? face, head;
    Body? body;
    Vector3 speed;
    float hurtUntil, seenUntil;
    bool isTouched, wasHurt, feelsAll;

    /// <summary>Who flies without a ragdoll: whoever throws him says so, and what hurts him.</summary>
    internal bool IsThrownWhole { get; set; }

    protected override void OnCreated()
    {
        var skull = Object.Parent!;
        (head, body) = (skull.Get<MeshRenderer>(), skull.Get<Body>());
        feelsAll = body is not null && skull.Get<InjuryScript>() is null;
        InjuryScript.OnBoneHit += Touch;
        RagdollSkeleton.BoneInjuredEvent += Break;
    }

    protected override void OnDestroyed()
    {
        InjuryScript.OnBoneHit -= Touch;
        RagdollSkeleton.BoneInjuredEvent -= Break;
    }

    void Touch() => isTouched = true;

    void Break(BoneTypes bone) => Hurt();

    protected override void OnStep()
    {
        if (body is not { IsKinematic: false })
            return;
        if ((isTouched || feelsAll) && Vector3.Distance(body.Velocity, speed) > Blow)
            Hurt();
        isTouched = false;
        speed = Ease.Mix(speed, body.Velocity, Used);
    }

    internal void Hurt()
    {
        if (Clock.Now > hurtUntil && Clock.Real > seenUntil)
            feeling = null;   // another face for it
        wasHurt = true;
        (hurtUntil, seenUntil) = (Clock.Now + Pain, Clock.Real + LeastSeen);
    }

    protected override void OnLateFrame()
    {
        var felt = Felt;
        if (felt != feeling)
            Feel(felt);
        if (face is not null && head is not null)
            face.surface = head.surface;   // it stays solid in the X-ray, as his head does
    }

    /// <summary>Riders of the lighter kind fly as soon as they fall free, and have no bones that would tell of a touch.</summary>
    bool IsThrown => IsThrownWhole || (feelsAll ? body is { IsKinematic: false } : RagdollController.Ins is { ragdollEnabled: true, IsOnFeet: false } or { physicRagdollEnabled: true });

    List<MeshRenderer>? Felt =>
        Told is not null ? Told
        : GameRun.Now.IsWon || GameManager.win ? won
        : !IsThrown ? null
        : !wasHurt ? flying
        : Clock.Now < hurtUntil || Clock.Real < seenUntil ? hurt
        : GameRun.Now.IsOver ? lost
        : tumbling;

    void Feel(List<MeshRenderer>? next)
    {
        feeling = next;
        face?.Object.SetActive(false);
        face = next is null ? null : Rota.Next(next, static face => face.Object.Name);
        face?.Object.SetActive(true);
    }
}
