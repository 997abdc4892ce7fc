namespace Hurtle;

/// <summary>Ends a run in which nothing goes on: after the jump the player lies still on the field, and neither a goal nor water has ended it.</summary>
sealed class RestWatch(RearWheelDrive car)
{
    /// <summary>Seconds of game time that he must lie still.</summary>
    const float Patience = 1.5f;

    float restedFor;

    public void Watch()
    {
        if (!car.afterJump || car.isEnded || car.hasReseted || GameManager.win || !GameManager.inGameplay)
            return;
        float speed = (car.IsRiderOut ? car.ragdollController!.velocity : car.rigid!.Velocity).Length();
        restedFor = speed < RearWheelDrive.minVelocityMagnitude ? restedFor + Clock.Delta : 0;
        if (restedFor >= Patience)
            car.DoEndGame(true);
    }
}
