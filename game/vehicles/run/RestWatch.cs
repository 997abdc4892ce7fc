using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>
/// Ends a run in which nothing goes on: after the jump the player lies still on the field, and neither a goal nor water has ended it. Should
/// he roll back, or fall without end, it ends too.
/// </summary>
sealed class RestWatch(RearWheelDrive car)
{
    /// <summary>Seconds of game time that he must lie still; a press is enough before that.</summary>
    const float Patience = 0.5f;

    /// <summary>Seconds of game time in the air, and then again from the first hit on.</summary>
    const float Longest = 18;

    /// <summary>Metres within which he may tremble, and seconds of game time until that is enough: longer than any bounce of that height.</summary>
    const float Corner = 0.7f, Trembles = 1.5f;

    /// <summary>m/s of the way back up to which nothing will come of it, m/s up or down that are no bounce, and seconds of game time until that is enough.</summary>
    const float RollsBack = 6, Level = 0.5f, RollsBackFor = 1.5f;

    /// <summary>Seconds of game time for which two who were thrown off lie there while their vehicle rolls on behind the goal, unseen; and their m/s then.</summary>
    const float LeftBehindFor = 1.5f, Lies = 1;

    float restedFor, wentOnFor, stuckFor, rolledFor, leftFor;
    Vector3 corner;
    bool wasHit, hasFlown;

    /// <summary>m/s from which on he has left: who is still to be thrown stands still too.</summary>
    const float Leaves = 5;

    /// <summary>From the jump on, also where a runway has taken the vehicle out of the player's hands: its own frames end there.</summary>
    public IEnumerator Watch()
    {
        float goal = Find.First<IGoal>()?.EndPos.Z ?? float.PositiveInfinity;
        while (!car.isEnded && !car.hasReseted)
        {
            if (GameManager.inGameplay && !GameManager.win && car.ragdollController.OrNull() is not { IsOnFeet: true })
                Look(goal);
            yield return null;
        }
    }

    void Look(float goal)
    {
        bool isHit = car.afterFirstHit || car.IsRiderOut;
        wentOnFor = isHit == wasHit ? wentOnFor + Clock.Delta : 0;
        wasHit = isHit;
        var velocity = car.IsRiderOut ? car.ragdollController!.velocity : car.rigid!.Velocity;
        float speed = velocity.Length();
        hasFlown |= speed > Leaves;
        restedFor = hasFlown && speed < RearWheelDrive.minVelocityMagnitude ? restedFor + Clock.Delta : 0;
        if (isHit && Vector3.Distance(car.HeroPosition, corner) < Corner)
            stuckFor += Clock.Delta;
        else
            (corner, stuckFor) = (car.HeroPosition, 0);
        rolledFor = isHit && velocity.Z < 0 && speed < RollsBack && MathF.Abs(velocity.Y) < Level ? rolledFor + Clock.Delta : 0;
        leftFor = car.HeroPosition.Z > goal && CameraMove.Instance?.Rider.OrNull() is { physicEnabled: true, mainRigid: { } rider } && rider.Velocity.Length() < Lies
            ? leftFor + Clock.Delta : 0;
        if (stuckFor >= Trembles || leftFor >= LeftBehindFor || rolledFor >= RollsBackFor || restedFor >= Patience || restedFor > 0 && Controls.PointerPressed || wentOnFor >= Longest)
            car.DoEndGame(true);
    }
}
