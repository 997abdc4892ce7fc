namespace Hurtle.Vehicles;

/// <summary>How each vehicle compares with the rest of the roster: the bars in the list of vehicles.</summary>
public static class CarParameterValues
{
    public enum ValueType { SPEED = 0, WEIGHT = 1, LENGTH = 2 }

    // Lighter is better.
    static readonly List<ValueType> invertedPercentages = [ValueType.WEIGHT];
    static readonly Dictionary<int, float[]> carParameters = [];
    static readonly (float Min, float Max)[] valueMinMax = new (float, float)[2];

    /// <summary>The roster is about to tell all its values.</summary>
    public static void Init() => Array.Fill(valueMinMax, (float.MaxValue, float.MinValue));

    /// <param name="carID">The vehicle's place in the roster.</param>
    public static void AddValue(int carID, ValueType valueType, float value)
    {
        if (!carParameters.TryGetValue(carID, out float[]? values))
            carParameters[carID] = values = new float[2];
        values[(int)valueType] = value;
        ref var range = ref valueMinMax[(int)valueType];
        range = (MathF.Min(range.Min, value), MathF.Max(range.Max, value));
    }

    /// <summary>-1 for what no vehicle has.</summary>
    public static float GetValue(int carID, ValueType valueType) => valueType == ValueType.LENGTH ? -1 : carParameters[carID][(int)valueType];

    public static float GetValuePercent(int carID, int valueID) => GetValuePercent(carID, (ValueType)valueID);

    /// <summary>0 for the worst of the roster, 1 for the best; 1 if all are alike.</summary>
    public static float GetValuePercent(int carID, ValueType valueType)
    {
        float value = GetValue(carID, valueType);
        if (value <= 0)
            return 0;
        var (min, max) = valueMinMax[(int)valueType];
        if (max <= min)
            return 1;
        float part = (value - min) / (max - min);
        return invertedPercentages.Contains(valueType) ? 1 - part : part;
    }

    internal static void Reset()
    {
        carParameters.Clear();
        Array.Clear(valueMinMax);
    }
}
