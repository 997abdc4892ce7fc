using Hurtle.Results;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Ragdolls;

/// <summary>The driver's bones on the screen: marks what has broken, and tells its share of all bones and the coins that his hits have earned.</summary>
public sealed class BrokenBoneHud : Component
{
    /// <summary>The picture of a bone.</summary>
    public sealed class BoneHud
    {
        public Image image = null!;
        public BoneTypes boneType;
    }

    /// <summary>Real seconds for which a picture flashes.</summary>
    const float FlashTime = 1;

    /// <summary>Real seconds for which the surroundings show: as long as the slow motion of the first break.</summary>
    const float SurroundingsTime = 1.7f;

    /// <summary>What has broken in this scene.</summary>
    static List<BoneTypes> damagedBones = [];

    /// <summary>The display's parts, one for each bone.</summary>
    public List<BoneHud> bones = [];

    /// <summary>The share of broken bones, and the coins.</summary>
    public UiText? damageValueText, bonusValueText;

    /// <summary>All but the coins; while there are none, it moves so far to the right, into the middle.</summary>
    public RectTransform? told;
    public float toMiddle;

    /// <summary>The colours of a whole bone and of a broken one, and of the share until something breaks.</summary>
    public Colour boneColor = Colour.White, brokenBoneColor = new(1, 0, 0), damageValueColor = Colour.White;

    /// <summary>What slides in with the first broken bone and out at the end of the run; without it the display always shows.</summary>
    public GuiRectAnim? panel;

    /// <summary>Shown for a moment whenever a bone breaks.</summary>
    public SceneObject? surroundings;

    float shownHits;

    protected override void OnCreated()
    {
        RagdollSkeleton.BoneInjuredEvent += ShowInjury;
        PomkPluginsBinding.InitializationEvent += CheckReview;
        GameManager.Instance?.OnGameplayStop.Add(Hide);
        surroundings?.SetActive(false);
    }

    protected override void OnEnabled()
    {
        CheckReview();
        Refreshe();
    }

    protected override void OnFirstFrame()
    {
        Refreshe();
        if (GameRules.Now.LaunchDecidesSlowMotion)
            Object.SetActive(RagdollSkeleton.isSkeleton);
    }

    /// <summary>A hit may pay after the bone has broken. And a win is cheered with confetti, under which nobody could read it.</summary>
    protected override void OnFrame()
    {
        if (panel is { show: true } && Hits != shownHits)
            ShowValues();
        if (GameRun.Now.IsFinished && panel is { show: true })
        {
            Hide();
            panel.HideImmediately();
        }
    }

    protected override void OnDestroyed()
    {
        RagdollSkeleton.BoneInjuredEvent -= ShowInjury;
        PomkPluginsBinding.InitializationEvent -= CheckReview;
        GameManager.Instance?.OnGameplayStop.Remove(Hide);
        damagedBones = [];
    }

    void CheckReview()
    {
        if (GameRules.Now.HidesInjuriesInReview)
            Object.SetActive(RagdollSkeleton.isSkeleton = !PomkPluginsBinding.isInReview);   // the driver may not have come yet
    }

    /// <summary>Draws all as it is.</summary>
    public void Refreshe()
    {
        foreach (var bone in bones)
            bone.image.colour = damagedBones.Contains(bone.boneType) ? brokenBoneColor : boneColor;
        ShowValues();
    }

    static float Hits => PointsManager.Instance?.currentPoints[(int)PointsManager.PointsType.hit] ?? 0;

    void ShowValues()
    {
        int share = bones.Count == 0 ? 0 : damagedBones.Count * 100 / bones.Count;
        if (damageValueText is not null)
            (damageValueText.Text, damageValueText.colour) = ($"{share}%", share > 0 ? brokenBoneColor : damageValueColor);
        if (bonusValueText is null)
            return;
        shownHits = Hits;
        int bonus = Rounding.ToInt(shownHits * (Upgrades.Current?.CoinsMultiplier ?? 1));
        bonusValueText.Text = "+" + Digits.Grouped(bonus);
        bonusValueText.Object.Parent?.SetActive(bonus != 0);
        told?.AnchoredPosition = new(bonus == 0 ? toMiddle : 0, 0);
    }

    void ShowInjury(BoneTypes type)
    {
        if (GameRules.Now.LaunchDecidesSlowMotion)
            Object.SetActive(RagdollSkeleton.isSkeleton);
        if (bones.Find(b => b.boneType == type) is not { } bone || damagedBones.Contains(type) || !Object.ActiveInTree)
            return;
        if (!GameRun.Now.IsFinished)
        {
            panel?.Show();
            Stop(nameof(ShowSurroundings));
            Run(ShowSurroundings());
        }
        damagedBones.Add(type);
        ShowValues();
        Run(Flash(bone.image));
    }

    IEnumerator Flash(Image image)
    {
        yield return InjuryShow.Flash(FlashTime, isRed => image.colour = isRed ? brokenBoneColor : boneColor);
        image.colour = brokenBoneColor;
    }

    IEnumerator ShowSurroundings()
    {
        surroundings?.SetActive(true);
        yield return Wait.RealSeconds(SurroundingsTime);
        surroundings?.SetActive(false);
    }

    void Hide()
    {
        panel?.Hide();
        surroundings?.SetActive(false);
    }

    internal static void Reset() => damagedBones = [];
}
