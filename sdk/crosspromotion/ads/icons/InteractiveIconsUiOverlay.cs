using System.Collections;
using Talvori.CrossPromo.InteractiveIcons;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Talvori.CrossPromo.InteractiveIconsUI;

/// <summary>Fills the places of a layout with icons of our other games, each with another one. They are seen once all pictures are here.</summary>
public sealed class InteractiveIconsUiOverlay : Component
{
    /// <summary>The tag of a place: a button with an image on it or below.</summary>
    public const string IconClassname = "icon";

    const float MmInInch = 25.4f;

    public bool showIconsOnStart;

    /// <summary>Makes the places as large as fingers, on a screen on which an inch has so many units.</summary>
    public bool overrideIconSizeInLayout;
    public float iconSizeInMm = 15, unitsPerInch = 400;

    /// <summary>What holds the places; left out: its own object.</summary>
    public SceneObject? iconLayoutDocument;

    IReadOnlyList<SceneObject> icons = [];
    InteractiveIcon?[]? ads;
    CanvasGroup root = null!;

    /// <summary>The overlay that was made last.</summary>
    public static InteractiveIconsUiOverlay? Instance { get; private set; }

    /// <summary>One has found its places.</summary>
    public static event Action? Init;

    public int IconCount => icons.Count;

    static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    protected override void OnCreated()
    {
        Instance = this;
        var layout = iconLayoutDocument ?? Object;
        root = layout.Get<CanvasGroup>() ?? layout.Add<CanvasGroup>();
        icons = [.. layout.AllInChildren<Button>(inactiveToo: true).Select(static button => button.Object).Where(static o => o.Tag == IconClassname)];
        for (int i = 0; i < icons.Count; i++)
        {
            int place = i;
            icons[i].Get<Button>()!.clicked.Add(() => ads?[place]?.Click());
            if (overrideIconSizeInLayout)
                ((RectTransform)icons[i].Transform).Size = new(unitsPerInch * iconSizeInMm / MmInInch);
        }
    }

    protected override void OnEnabled()
    {
        root.SetVisible(false);
        Events.Raise(Init);
        if (ads is not null)
            Run(ShowWhenReady());
    }

    protected override void OnFirstFrame()
    {
        if (showIconsOnStart && ads is null)
            ShowAll();
    }

    protected override void OnDestroyed()
    {
        DropAds();
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    public void ShowAll()
    {
        StopRoutines();
        if (ads?.Any(static ad => ad is not null) == true)
            Run(ShowWhenReady());
        else
            Run(PrepareAds());   // they may all have been on show elsewhere
    }

    /// <summary>Hides all icons. They are kept, and the same ones come again.</summary>
    public void HideAll()
    {
        StopRoutines();
        root.SetVisible(false);
    }

    public void UnloadAll()
    {
        HideAll();
        DropAds();
    }

    IEnumerator PrepareAds()
    {
        while (Service?.IsAdAvailable(AdUnit.InteractiveIcon) != true)
            yield return null;
        ads = Service.GetAdsInBulk<InteractiveIcon>(icons.Count);
        foreach (var ad in ads)
            ad?.Show();
        yield return ShowWhenReady();
    }

    /// <summary>A place without a picture stays empty, and keeps nobody waiting.</summary>
    IEnumerator ShowWhenReady()
    {
        do
            yield return null;
        while (ads!.Any(static ad => ad is { IsReady: false, HasFailed: false }));
        for (int i = 0; i < icons.Count; i++)
        {
            icons[i].SetActive(ads![i] is { IsReady: true });
            if (ads[i] is { IsReady: true } ad)
                icons[i].InChildren<Image>()!.picture = ad.Tex;
        }
        root.SetVisible(ads!.Any(static ad => ad is { IsReady: true }));
    }

    void StopRoutines()
    {
        Stop(nameof(PrepareAds));
        Stop(nameof(ShowWhenReady));
    }

    void DropAds()
    {
        foreach (var ad in ads ?? [])
            ad?.Destroy();
        ads = null;
    }

    internal static void Reset()
    {
        Instance = null;
        Init = null;
    }
}
