using Tumble.UI;

namespace Hurtle.Results;

/// <summary>The variants of a level in a row: those that are done, and the one that has just been.</summary>
public sealed class LevelVariantBar : Component
{
    /// <summary>Pictures that show the next level.</summary>
    public List<Image> levelImages = [];

    /// <summary>An animation for each variant; at its end it shows that variant as done.</summary>
    public List<AnimatedObject> targetAnims = [];

    int currentVariantIndex = -1;

    /// <param name="levelVariantIndex">The one that was played. If it wasn't done, the row stays at the one before it.</param>
    public void Init(bool isDone, int levelVariantIndex) => Begin(isDone ? levelVariantIndex : levelVariantIndex - 1);

    /// <param name="progress01">How much of the level was done, for levels without variants.</param>
    public void Init(bool isDone, float progress01)
    {
        int reached = Math.Min((int)(progress01 * targetAnims.Count), targetAnims.Count - 1);
        Begin(!isDone && reached == targetAnims.Count - 1 ? reached - 1 : reached);
    }

    void Begin(int newest)
    {
        foreach (var image in levelImages)
            image.picture = LevelSelectController.Instance?.GetNextLevelSprite;
        currentVariantIndex = newest;
        for (int i = 0; i < targetAnims.Count; i++)
            if (i < currentVariantIndex)
                targetAnims[i].SetEndPosition();
            else
                targetAnims[i].SetStartPosition();
    }

    /// <param name="delay">Seconds of game time.</param>
    public void Show(float delay)
    {
        if (delay > 0.001f)
            Later(ShowDeleyed, delay);
        else
            ShowDeleyed();
    }

    public void Show() => ShowDeleyed();

    public void ShowDeleyed()
    {
        if (currentVariantIndex >= 0 && currentVariantIndex < targetAnims.Count)
            targetAnims[currentVariantIndex].Enable();
    }
}
