using Tumble.UI;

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
            variantTxt.Text = LevelVariants.CounterOf(currentVariant, variantsCount);
    }
}
