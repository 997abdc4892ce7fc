using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Levels;

/// <summary>Says on the way which of a level's goals is played.</summary>
public sealed class LevelVariantText : Component
{
    public UiText? variantTxt;

    protected override void OnCreated() => LevelVariants.OnLevelVariantStart += UpdateText;
    protected override void OnDestroyed() => LevelVariants.OnLevelVariantStart -= UpdateText;

    /// <param name="currentVariant">From 0.</param>
    public void UpdateText(int currentVariant, int variantsCount)
    {
        if (Alive(variantTxt))
            variantTxt.Text = Of(currentVariant, variantsCount);
    }

    internal static string Of(int currentVariant, int variantsCount) =>
        LocalizeString.GetStringFormat("target_counter", "TARGET {0}/{1}", $"{currentVariant + 1}", $"{variantsCount}");
}
