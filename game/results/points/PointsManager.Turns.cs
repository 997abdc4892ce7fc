namespace Hurtle.Results;

/// <summary>Rolls and flips: the body's turns about its own axes add up, and each full one is announced.</summary>
public sealed partial class PointsManager
{
    const float value360f = 360, DegreesPerRadian = 180 / MathF.PI;

    // Degrees. A flip takes back the rolls that were begun, and the other way round.
    float rolledLeft, rolledRight, flippedForward, flippedBack;

    void CountTurns()
    {
        // Of rolls and flips alike, this one switch decides whether they are counted.
        if (!IsEnabled(PointsType.barrelRolls) || !Alive(targetRigid) || !Alive(targetParent))
            return;
        var turned = targetParent.ToLocalDirection(targetRigid.AngularVelocity) * (DegreesPerRadian * Clock.Delta);
        AddTurn(turned.Z, ref rolledRight, ref rolledLeft);
        AddTurn(turned.X, ref flippedForward, ref flippedBack);
    }

    static void AddTurn(float degrees, ref float oneWay, ref float otherWay)
    {
        if (degrees < 0)
            otherWay -= degrees;
        else
            oneWay += degrees;
    }

    void AnnounceTurns()
    {
        if (HasChanged(PointsType.barrelRolls, Full(rolledLeft) + Full(rolledRight)))
            flippedForward = flippedBack = 0;
        if (HasChanged(PointsType.frontFlips, Full(flippedForward)))
            rolledLeft = rolledRight = 0;
        if (HasChanged(PointsType.backFlips, Full(flippedBack)))
            rolledLeft = rolledRight = 0;
    }

    /// <summary>One counts from its half on.</summary>
    static int Full(float degrees) => Rounding.ToInt(degrees / value360f);

    /// <summary>Announces a count that has changed, also one that has fallen.</summary>
    bool HasChanged(PointsType type, int count)
    {
        if (count == currentPoints[(int)type])
            return false;
        currentPoints[(int)type] = count;
        Announce(type, Rounding.ToInt(FactorOf(type)));
        return true;
    }
}
