using Talvori.UI;
using Tumble.UI;

namespace Hurtle.Results;

/// <summary>The key to the next level, for builds that have one, and the picture that fills up on the way there.</summary>
public sealed partial class ResultScreenManager
{
    /// <summary>The next level's picture shows, as its fill, how much of the way was done.</summary>
    public bool useSimpleProgressImage;

    /// <summary>How much of the picture fills in a second; 1 is all of it.</summary>
    public float nextImageButtonSpeed = 0.5f;

    public string goLabelKey = "go", comingSoonLabelKey = "coming_soon";

    /// <summary>A picture for each level; that of the next one is shown.</summary>
    public List<SceneObject> levelIconsObjects = [];

    public Image? nextImageButton, nextImageButtonBackground;
    public UiText? nextImageText, nextLevelTxt;

    /// <summary>Two forms of the key. The second takes the collect key's place after a won run.</summary>
    public GuiRectAnim? nextLevelAnim, nextLevel2Anim;

    /// <summary>What is shown on a key that is free, and on one that costs a video.</summary>
    public List<SceneObject> nextLevelNormalContents = [], nextLevelVideoContents = [];

    void UpdateNextLevelButton()
    {
        if (useNextLevelProgressAnim || useSimpleProgressImage)
            ShowNextProgress(0);
        if (LevelSelectController.Instance is not { } levels)
            return;
        int next = levels.CurrentSelectedLevelIndex + 1;
        if (levels.loopLevels)
            next %= Math.Max(levels.levelParameters.Count, 1);
        for (int i = 0; i < levelIconsObjects.Count; i++)
            levelIconsObjects[i].SetActive(i == next);
        foreach (var image in new[] { nextImageButton, nextImageButtonBackground, nextLevelAnim.OrNull()?.Get<Image>() })
            if (Alive(image))
                image.picture = levels.GetNextLevelSprite;
        if (!Alive(nextLevelAnim))
            return;
        if (nextLevelTxt is Label label)
            label.SetText(levels.ItsLastAvailableLevel ? comingSoonLabelKey : goLabelKey);
        else if (Alive(nextLevelTxt))
            nextLevelTxt.Text = levels.ItsLastAvailableLevel ? "COMING\nSOON" : "GO";
    }

    void SetNextLevelButtonContents()
    {
        nextLevelNormalContents.SetActive(true);
        nextLevelVideoContents.SetActive(false);
    }

    void ShowNextProgress(float part)
    {
        if (Alive(nextImageButton))
            nextImageButton.fillAmount = part;
        if (Alive(nextImageText))
            nextImageText.Text = FormattableString.Invariant($"{Rounding.ToInt(part * 100)}%");
    }

    /// <summary>From this variant's share of the level to the next one's.</summary>
    IEnumerator FillNextLevel()
    {
        bool leadsOn = LevelSelectController.Instance is { AfterVariant: not Opening.AnyLevel };
        float progress = 0, goal = 0;
        if (leadsOn && Alive(nextImageButton) && Alive(nextImageText) && LevelVariants.Instance is { } variants)
        {
            (progress, goal) = (variants.CurrentVariant / (float)variants.VariantCount, (variants.CurrentVariant + 1f) / variants.VariantCount);
            ShowNextProgress(progress);
            nextLevelAnim.OrNull()?.Show();
        }
        if (!skip)
            yield return Wait.Seconds(PanelPause);
        if (!finishedLevel && goal > 0 && !skip)
            yield return Wait.Seconds(PanelPause);
        while (finishedLevel && progress < goal)
        {
            progress = MathF.Min(progress + Clock.Delta * nextImageButtonSpeed, goal);
            ShowNextProgress(progress);
            yield return null;
        }
    }
}
