using Utils.Localizations;

namespace Hurtle.Modes.Numbers;

/// <summary>Writes on a block what the run has come to: the walls' sum, or how far the sling was pulled.</summary>
public sealed class SumBlock : Component
{
    protected override void OnCreated() =>
        NumberBlocks.Write(Object, RampSlingshotController.IsInstanceNotNull ? $"{RampSlingshotController.Instance!.slingshotPercentagePower}%" : Digits.Grouped(MathMultiplierController.MultiplierValue));
}
