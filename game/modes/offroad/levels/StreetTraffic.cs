using Hurtle.Vehicles;

namespace Hurtle.Modes.OffRoad;

/// <summary>The lanes of a street, below its object: each time somewhere else on their way, but all by as much, so that their gaps still meet.</summary>
public sealed class StreetTraffic : Component
{
    /// <summary>After so many lost runs in the level the street is empty, so that who finds no gap can go on.</summary>
    public int emptyAfter = 9;

    protected override void OnCreated()
    {
        if (GameManager.Instance is { } game && game.AttemptsPerLevel >= emptyAfter)
        {
            Object.SetActive(false);
            return;
        }
        float headStart = Dice.Real();
        foreach (var lane in Object.AllInChildren<Traffic>())
            lane.headStart = headStart;
    }
}
