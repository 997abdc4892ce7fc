using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Levels;

/// <summary>The finish of levels that are seen from the side. Who is to be stopped there rolls out, as soon as the player lets go.</summary>
public sealed partial class FinishTrigger : ITriggerEntered2D, ITriggerLeft2D
{
    /// <summary>The part of its speed and spin that is left to what comes through the air.</summary>
    const float SpeedKept = 0.1f, SpinKept = 0.15f;

    /// <summary>How fast it loses its speed, and in the air its lean, per second; m/s below which it stands.</summary>
    const float Braking = 5, Levels = 3, Rest = 0.1f;

    public void OnTriggerEntered(Collider2D other)
    {
        if (!Enabled || hasPlayer || GameRun.Now.IsOver || Played.Of(other) is not { } played)   // a wreck may slide on behind its result
            return;
        Hold(true);
        if (disableCarRigidOnTrigger)
        {
            if (!played.Rolls)
            {
                played.Body.Velocity *= SpeedKept;
                played.Body.AngularVelocity *= SpinKept;
            }
            GameManager.Instance?.Run(RollOut(played));
            Enabled = false;
            GameRun.Now.IsDecided = true;   // nobody leaves it any more
        }
        OnFinishEnterEvent.Invoke();
    }

    public void OnTriggerLeft(Collider2D other)
    {
        if (!Enabled || ignoreExitTrigger || !hasPlayer || !Alive(other) || Played.Of(other) is null)
            return;
        Hold(false);
        OnFinishExitEvent.Invoke();
    }

    static IEnumerator RollOut(IPlayedFlat played)
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (!IsDone || played.Object.OrNull() is null)
                yield break;
            if (Controls.AnyHeld)
                continue;
            if (!played.Rolls)
            {
                played.Body.AngularVelocity = Lean(played) * Levels;   // it comes down as all things do, and on its wheels
                continue;
            }
            var velocity = played.Velocity = Ease.Mix(played.Velocity, Vector2.Zero, Clock.Delta * Braking);
            if (velocity.Length() >= Rest)
                continue;
            played.Stand();
            yield break;
        }
    }

    /// <summary>Degrees by which it would have to turn to stand upright.</summary>
    static float Lean(IPlayedFlat played)
    {
        var up = played.Body.Transform.Up;
        return MathF.Atan2(up.X, up.Y) * 180 / MathF.PI;
    }
}
