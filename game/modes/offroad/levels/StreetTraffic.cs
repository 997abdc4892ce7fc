using Hurtle.Vehicles;

namespace Hurtle.Modes.OffRoad;

/// <summary>The lanes of a street, below its object: each time somewhere else on their way, but all by as much, so that their gaps still meet.</summary>
public sealed class StreetTraffic : Component
{
    protected override void OnCreated()
    {
        float headStart = Dice.Real();
        foreach (var lane in Object.AllInChildren<Traffic>())
            lane.headStart = headStart;
    }
}
