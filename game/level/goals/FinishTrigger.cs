using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>The finish of levels that are driven to their end: while the vehicle or its driver is in here, the run counts as finished. It ends as it always does.</summary>
public sealed partial class FinishTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>Where the level ends for the distance bar and the result; else the zone itself.</summary>
    public Transform? overrideEndPosition;

    /// <summary>Whoever was in here once has finished, even if he rolls out again.</summary>
    public bool ignoreExitTrigger;

    /// <summary>Whoever comes is stopped at once.</summary>
    public bool disableCarRigidOnTrigger;

    /// <summary>Where the vehicle is put by those who want to see the end; else the zone itself.</summary>
    public Transform? endPosTrans;

    /// <summary>From the zone to its fountain of particles.</summary>
    public Vector3 particlesPosOffset;

    public AuthoredEvent OnFinishEnterEvent = new();

    /// <summary>
    /// Called when the vehicle or its driver has left again; and once as the level comes, so that what shows a finish starts hidden.
    /// </summary>
    public AuthoredEvent OnFinishExitEvent = new();

    /// <summary>What of the player came in, and hasn't left.</summary>
    readonly List<Collider> inside = [];

    /// <summary>This zone has the player. The run only knows that one of them has.</summary>
    bool hasPlayer;

    /// <summary>The player is in a finish zone, or was in one that doesn't let go.</summary>
    public static bool IsDone
    {
        get => GameRun.Now.Has(GameRun.Goals.Line);
        internal set => GameRun.Now.Mark(GameRun.Goals.Line, value);
    }

    void Hold(bool player) => hasPlayer = IsDone = player;

    static readonly PerRun<FinishTrigger?> last = new(null);

    /// <summary>The zone that came last, and what it names as the end.</summary>
    public static Transform? Trans => last.Value.OrNull()?.Transform;
    public static Transform? OverrideTrans => last.Value.OrNull()?.overrideEndPosition;

    /// <summary>The end of the level; zero for a level without such a finish.</summary>
    public static Vector3 FinishWorldPos => (OverrideTrans.OrNull() ?? Trans)?.Position ?? default;

    public Vector3 EndPos => (overrideEndPosition.OrNull() ?? Transform).Position;

    protected override void OnCreated()
    {
        last.Value = this;
        endPosTrans ??= Transform;
        OnFinishExitEvent.Invoke();
    }

    protected override void OnDestroyed() => IsDone = false;

    public void OnTriggerEntered(Collider other)
    {
        if (!IsPlayers(other))
            return;
        inside.Add(other);
        if (Enabled && !hasPlayer)
            SetDone(Player.BodyOf(other));
    }

    static bool IsPlayers(Collider collider) => Played.Of(collider) is not null || Player.RiderOf(collider) is not null;

    /// <summary>An arm that hangs out, or a wheel that rolls away, takes no finish back.</summary>
    public void OnTriggerLeft(Collider other)
    {
        if (!inside.Remove(other) || !Enabled || ignoreExitTrigger || !hasPlayer || inside.Exists(static part => Alive(part) && IsPlayers(part)))
            return;
        Hold(false);
        ParticleController.Instance?.DisableEmission(ParticleController.Type.finishParticle);
        ResultScreenManager.Instance?.SetResultPageParticles(false);
        OnFinishExitEvent.Invoke();
    }

    /// <param name="body">Is stopped if the zone does that.</param>
    public void SetDone(Body? body)
    {
        Hold(true);
        ParticleController.Instance?.EnableEmission(Transform.Position + particlesPosOffset, ParticleController.Type.finishParticle);
        ResultScreenManager.Instance?.SetResultPageParticles(true);
        if (disableCarRigidOnTrigger)
        {
            if (Alive(body))
                body.IsKinematic = true;
            Enabled = false;
        }
        OnFinishEnterEvent.Invoke();
    }
}
