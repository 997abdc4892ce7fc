using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// Stands before a goal: time slows down while the player is inside, and the camera looks closely. It may also draw him to the goal. In
/// another mode it slows time for a while, whatever he does.
/// </summary>
public sealed class SlowMotionTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>All in shares of normal speed a real second.</summary>
    const float SlowDown = 80, Recover = 4, RecoverAfterWin = 1, SlowDownForWhile = 60, RecoverFromWhile = 15;

    /// <summary>From here on time comes back after a while of slow motion.</summary>
    const float WhileEnds = 0.2f;

    /// <summary>The body inside is drawn to the goal, by so many m/s in each frame.</summary>
    public bool forceToTarget;
    public float forceFactor = 1;

    /// <summary>A body that has left is still drawn.</summary>
    public bool forceDontDisableOnExit;

    /// <summary>A vehicle that brakes isn't drawn.</summary>
    public bool forceOnlyWhenAlive;

    /// <summary>The slowest that time runs.</summary>
    public float initMinTimeScale = 0.2f;

    /// <summary>Only things on the vehicle's layer count.</summary>
    public bool checkCarLayer;

    /// <summary>Time slows down at each entry, for so many real seconds.</summary>
    public bool useSlowMotionWithDuration;
    public float slowMotionDuration = 2;

    Transform? targetTrans;
    Body? playerRigid;
    Routine? change;
    bool slowMoEnabled;

    static bool CountsVehicle => GameRules.Now.CountsVehicle;

    protected override void OnFirstFrame()
    {
        targetTrans = forceToTarget ? Find.First<SceneTarget>()?.Transform : null;
        Enabled = Alive(targetTrans);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (checkCarLayer ? Player.IsOnVehicleLayer(other) : IsPlayer(other))
            EnableSlowMotion();
    }

    /// <summary>The vehicle with its driver in it, or the driver once he is out.</summary>
    bool IsPlayer(Collider other)
    {
        if (Player.VehicleOf(other) is { } vehicle)
        {
            Draw(vehicle.Body, !forceOnlyWhenAlive || !vehicle.IsBreakingEnabled);
            if (CountsVehicle || vehicle.Driver is not { ragdollEnabled: true })
                return true;
        }
        if (CountsVehicle)
            return false;
        if (Player.RiderOf(other) is not { } rider)
            return other.Object.InParents<RagdollSoundController>() is not null;
        Draw(rider.ragdollMainRigid, true);
        return true;
    }

    void Draw(Body? body, bool draws)
    {
        playerRigid = body;
        if (forceToTarget)
            Enabled = draws && Alive(targetTrans);
    }

    public void OnTriggerLeft(Collider other)
    {
        var vehicle = Player.VehicleOf(other);
        bool isOut = CountsVehicle ? vehicle is not null
            : vehicle is { Driver: null } || Player.RiderOf(other) is not null
                || other.Object.InParents<RagdollSoundController>() is not null;
        if (isOut)
            DisableSlowMotion();
    }

    void EnableSlowMotion()
    {
        if (useSlowMotionWithDuration)
        {
            Run(SlowForWhile());
            return;
        }
        if (GameRules.Now.HeroGlides || slowMoEnabled || GameManager.win)
            return;
        slowMoEnabled = true;
        CameraMove.Instance?.SetState(CameraMove.State.closeToTarget);
        change?.Stop();
        change = Run(Slow());
    }

    void DisableSlowMotion()
    {
        if (GameRules.Now.HeroGlides || !slowMoEnabled)
            return;
        if (forceToTarget && !forceDontDisableOnExit)
        {
            playerRigid = null;
            Enabled = false;
        }
        slowMoEnabled = false;
        CameraMove.Instance?.SetState(CameraMove.State.landing);
        change?.Stop();
        change = Run(SpeedUp(GameManager.win ? RecoverAfterWin : Recover, from: 0));
    }

    IEnumerator Slow()
    {
        float least = GameRules.Now.SlowestTime ?? initMinTimeScale, scale = Clock.Scale;
        yield return null;
        while (scale > least)
        {
            scale = Math.Clamp(scale - Clock.UnscaledDelta * SlowDown, least, 1);
            GameRun.SetPace(scale);
            if (GameManager.win)
            {
                DisableSlowMotion();
                yield break;
            }
            yield return null;
        }
        GameRun.SetPace(least);
    }

    IEnumerator SlowForWhile()
    {
        float scale = Clock.Scale;
        RagdollSkeleton.WasSlowMotion = true;   // a broken bone needn't bring another one
        yield return null;
        while (scale > initMinTimeScale)
        {
            scale = Math.Clamp(scale - Clock.UnscaledDelta * SlowDownForWhile, initMinTimeScale, 1);
            GameRun.SetPace(scale);
            yield return null;
        }
        GameRun.SetPace(initMinTimeScale);
        yield return Wait.RealSeconds(slowMotionDuration);
        yield return SpeedUp(RecoverFromWhile, from: WhileEnds);
    }

    static IEnumerator SpeedUp(float rate, float from)
    {
        for (float scale = Clock.Scale; scale < 1;)
        {
            scale = Math.Clamp(scale + Clock.UnscaledDelta * rate, from, 1);
            GameRun.SetPace(scale);
            yield return null;
        }
        GameRun.SetPace(1);
    }

    protected override void OnFrame()
    {
        if (!Alive(playerRigid) || !Alive(targetTrans))
        {
            Enabled = false;
            return;
        }
        playerRigid.AddForce(Vectors.Unit(targetTrans.Position - playerRigid.Transform.Position) * forceFactor, ForceMode.VelocityChange);
        if (GameManager.win || forceDontDisableOnExit && !GameManager.inGameplay)
            Enabled = false;
    }
}
