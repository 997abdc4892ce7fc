namespace Hurtle.Modes.Numbers;

public enum MathActionEnum { add = 0, multiply = 1, subtract = 2, divide = 3 }

/// <summary>What one wall does to the sum.</summary>
public sealed class MathActionParams
{
    public readonly MathActionEnum mathAction;
    public readonly int mathValue;
    public readonly string mathActionSign;

    /// <param name="isFirstRow">Nobody starts with less than nothing: the first row only adds.</param>
    public MathActionParams(bool isFirstRow) : this(RandomMathAction(isFirstRow)) { }

    public MathActionParams(MathActionEnum action) : this(action, RandomMathValue(action)) { }

    public MathActionParams(MathActionEnum action, int value) => (mathAction, mathValue, mathActionSign) = (action, value, GetMathActionSign(action));

    public static MathActionEnum RandomMathAction(bool isFirstRow) => isFirstRow ? MathActionEnum.add : (MathActionEnum)Dice.Whole(0, 4);

    public static int RandomMathValue(MathActionEnum action) => action switch
    {
        MathActionEnum.add => Dice.Whole(5, 21),
        MathActionEnum.subtract => Dice.Whole(3, 11),
        _ => Dice.Whole(1, 4),
    };

    public static string GetMathActionSign(MathActionEnum action) => action switch
    {
        MathActionEnum.add => "+",
        MathActionEnum.multiply => "x",
        MathActionEnum.subtract => "-",
        MathActionEnum.divide => "÷",
        _ => "",
    };

    /// <summary>The sum gets larger by it, or at least no smaller.</summary>
    public bool IsPositive => mathAction is MathActionEnum.add or MathActionEnum.multiply;

    /// <summary>The sum behind this wall: never below 0, and never more than a whole number holds.</summary>
    public int After(int sum)
    {
        double result = mathAction switch
        {
            MathActionEnum.add => (double)sum + mathValue,
            MathActionEnum.multiply => (double)sum * mathValue,
            MathActionEnum.subtract => (double)sum - mathValue,
            _ => mathValue == 0 ? sum : Math.Round((double)sum / mathValue, MidpointRounding.ToEven),
        };
        return (int)Math.Clamp(result, 0, int.MaxValue);
    }

    public override string ToString() => $"{mathActionSign}{mathValue}";
}
