namespace Hurtle.Modes.MatchRace;

/// <summary>
/// Which form is best on the terrain. Drawn once for a track, on the template: its clones copy the draw, so that keys, the test for a perfect
/// switch and the opponent agree.
/// </summary>
public sealed partial class ChunkType
{
    [Stored] bool forceUseLegendary;
    [Stored] CarTypeEnum _bctv = CarTypeEnum.None, _bctvRandom = CarTypeEnum.None;
    [Stored] List<CarTypeEnum> _bctvTab = [];

    /// <summary>The fastest entry; the first of equals.</summary>
    VehicleChunkParams? BestParams => vehicleParams.MaxBy(static p => p.speedMultiplier);

    /// <summary>All forms that are fastest here; the third one is the legendary form.</summary>
    public List<CarTypeEnum> BestCarTypes
    {
        get
        {
            if (_bctvTab.Count == 0 && BestParams is { } best)
                _bctvTab = [best.carType, .. best.alternativeCarTypes];
            return _bctvTab;
        }
    }

    /// <summary>The player's form for this terrain.</summary>
    public CarTypeEnum BestCarType
    {
        get
        {
            if (_bctv == CarTypeEnum.None && BestParams is { } best)
                _bctv = forceUseLegendary && best.alternativeCarTypes.Count > 1 ? best.alternativeCarTypes[1] : DrawBest(best);
            return _bctv;
        }
    }

    /// <summary>The opponent's own draw; it may be another form.</summary>
    public CarTypeEnum RandomBestCarType
    {
        get
        {
            if (_bctvRandom == CarTypeEnum.None && BestCarTypes.Count > 0)
                _bctvRandom = Dice.Pick(BestCarTypes);
            return _bctvRandom;
        }
    }

    public CarTypeEnum BestCarTypeTier(int tier) => (uint)tier < (uint)BestCarTypes.Count ? BestCarTypes[tier] : BestCarType;

    /// <summary>Lets both draw anew for the next track.</summary>
    public void ClearCachedValues(bool useLegendary)
    {
        forceUseLegendary = useLegendary;
        _bctv = _bctvRandom = CarTypeEnum.None;
    }

    static CarTypeEnum DrawBest(VehicleChunkParams best)
    {
        if (best.alternativeCarTypes.Count == 0)
            return best.carType;
        int drawn = Dice.Whole(0, best.alternativeCarTypes.Count + 1);
        var featured = ChunkTypeController.LastUnlockedCarValue;
        return featured != CarTypeEnum.None && best.IsFor(featured) ? featured
            : drawn == 0 ? best.carType : best.alternativeCarTypes[drawn - 1];
    }
}
