using Hurtle.Services;

namespace Hurtle;

/// <summary>Vehicles that belong to sibling games.</summary>
public sealed partial class NewCarCounterManager
{
    /// <summary>The games in the order in which their vehicles are listed.</summary>
    public List<DisplayAppEnumType> crossPromoOrder = [];

    /// <summary>A game that isn't in the order yet becomes its last.</summary>
    public int CrossPromoOrderIndex(DisplayAppEnumType app)
    {
        int at = crossPromoOrder.IndexOf(app);
        if (at >= 0)
            return at;
        crossPromoOrder.Add(app);
        return crossPromoOrder.Count - 1;
    }

    public bool IsCrossPromoOnList(DisplayAppEnumType app) => app != DisplayAppEnumType.NONE && CarParameters.Exists(c => c.crossPromoType == app);

    void LeaveOutAppsWithoutVehicle() => crossPromoOrder.RemoveAll(app => !IsCrossPromoOnList(app));
}
