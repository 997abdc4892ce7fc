using Utils.Localizations;

namespace Hurtle;

/// <summary>Several arrangements of a level's goals, of which one is played at a time. Sits in the level's own scene.</summary>
public sealed class LevelVariants : SceneSingleton<LevelVariants>
{
    /// <summary>Raised once a level, with the variant that is played (from 0) and how many there are.</summary>
    public static event Action<int, int>? OnLevelVariantStart;

    /// <summary>The object whose children are the variants, in the order in which they are played.</summary>
    public Transform? variantParent;

    int? count, current;

    public int VariantCount => count ??= Alive(variantParent) ? variantParent.Object.Children.Count : 0;

    public int CurrentVariant =>
        current ??= Math.Clamp(LevelSelectController.Instance?.CurrentVariantIndex ?? 0, 0, Math.Max(VariantCount - 1, 0));

    /// <summary>Which of how many, in words.</summary>
    public string Counter => CounterOf(CurrentVariant, VariantCount);

    internal static string CounterOf(int variant, int count) => LocalizeString.GetStringFormat("target_counter", "TARGET {0}/{1}", $"{variant + 1}", $"{count}");

    protected override void OnCreated()
    {
        base.OnCreated();
        for (int i = 0; i < VariantCount; i++)
            variantParent!.Object.Children[i].SetActive(i == CurrentVariant);
    }

    protected override void OnFirstFrame() => Events.Each(OnLevelVariantStart, h => h(CurrentVariant, VariantCount));

    internal static void Reset() => OnLevelVariantStart = null;
}
