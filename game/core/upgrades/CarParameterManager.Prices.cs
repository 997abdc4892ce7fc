namespace Hurtle;

/// <summary>What the next level costs.</summary>
public sealed partial class CarParameterManager
{
    const int LowestPrice = 10;

    /// <summary>What a level costs, in coins.</summary>
    public Curve priceCurve = Curve.Through((0, 50), (10, 400), (50, 5000), (199, 60000));

    /// <summary>A second curve, mixed in by the factor; drawn from the first if it is left empty.</summary>
    public Curve priceCurveLinear = new();
    public float priceCurveLinearFactor;

    public float priceCurveMultiplierFactor = 1, priceCurveValueToAdd;

    void ReadPriceFactors()
    {
        priceCurveLinearFactor = RemoteValue.GetParameter("GAME_PRICE_CURVE_LINEAR_FACTOR_PERCENTAGES", 0) * 0.01f;
        priceCurveMultiplierFactor = RemoteValue.GetParameter("GAME_PRICE_CURVE_MULTIPLIER_FACTOR_PERCENTAGES", 100) * 0.01f;
        priceCurveValueToAdd = RemoteValue.GetParameter("GAME_PRICE_CURVE_VALUE_TO_ADD", 0);
    }

    public int GetPrice(int level)
    {
        float price = priceCurve.At(level);
        if (priceCurveLinearFactor != 0)
            price = Ease.Mix(price, priceCurveLinear.At(level), priceCurveLinearFactor);
        return Rounding.ToInt(Math.Max((double)(price * priceCurveMultiplierFactor + priceCurveValueToAdd), LowestPrice));
    }

    // The game levels share their prices, even where they don't share the upgrades.
    public int GetEngineUpgradePrice() => GetPrice(engineUpgradeIndex);
    public int GetBoostUpgradePrice() => GetPrice(tiresUpgradeIndex);
    public int GetCoinsUpgradePrice() => GetPrice(offlineEarningUpgradeIndex);

    public int GetCurrentMinUpgradePrice() => Upgrades.CheapestPrice;
    public int GetCurrentMaxUpgradePrice() => Upgrades.DearestPrice;
    public int GetAverageUpgradePrice() => Upgrades.MeanPrice;
}
