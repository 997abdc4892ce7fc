using System.Collections;
using Talvori.CrossPromo.InteractiveIcons;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Talvori.CrossPromo.InteractiveIconsUI;

/// <summary>One of our other games as an icon. A press opens the game, and another one takes its place.</summary>
public sealed class InteractiveIconsUiSingleDisplay : Component
{
    /// <summary>Those of a scene ask for their icons together: the lowest priority first, then in the order in which they came.</summary>
    static readonly PriorityQueue<InteractiveIconsUiSingleDisplay, (int, int)> initQueue = new();
    static bool alreadyStartedInit;
    static int order;

    public bool loadAdAtStart = true;
    public int priority = 1;

    /// <summary>Shows the icon. Left out, as the group: its own, or the first below.</summary>
    public Image? image;

    /// <summary>Takes the place from sight and reach while it has no icon.</summary>
    public CanvasGroup? canvasGroup;

    InteractiveIcon? ad;
    bool forceHide;

    public event Action<InteractiveIconsUiSingleDisplay>? Shown, Hidden;

    public bool IsVisible { get; private set; }

    static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    protected override void OnCreated()
    {
        alreadyStartedInit = false;
        image ??= Object.InChildren<Image>();
        canvasGroup ??= Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        Get<Button>()?.clicked.Add(OnPressed);
    }

    protected override void OnFirstFrame()
    {
        ChangeVisibility(false);
        if (!loadAdAtStart)
            return;
        initQueue.Enqueue(this, (priority, order++));
        if (!alreadyStartedInit)
            Run(InitDequeue());
    }

    protected override void OnDestroyed() => Unload();

    public void Show()
    {
        forceHide = false;
        if (ad is not { IsVisible: true })
            NextAd();
        else if (Alive(image!.picture))
            ChangeVisibility(true);
        else
            image.picture = ad.Tex;
    }

    public void Hide()
    {
        forceHide = true;
        ChangeVisibility(false);
    }

    public void NextAd()
    {
        Stop(nameof(GetNextAd));
        Run(GetNextAd());
    }

    public void Unload()
    {
        Stop(nameof(GetNextAd));
        ad?.Destroy();
        ad = null;
    }

    public void ChangeVisibility(bool visible)
    {
        IsVisible = visible && !forceHide;
        canvasGroup!.SetVisible(IsVisible);
        Events.Raise(IsVisible ? Shown : Hidden, this);
    }

    void OnPressed()
    {
        ad?.Click();
        NextAd();
    }

    static IEnumerator InitDequeue()
    {
        alreadyStartedInit = true;
        do
            yield return null;   // the others of the scene have their first frame, too
        while (Service?.IsAdAvailable(AdUnit.InteractiveIcon) != true);
        while (initQueue.TryDequeue(out var display, out _))
            if (Alive(display))
                display.NextAd();
    }

    /// <summary>The new one is taken before the old one is given back: so it is another game's.</summary>
    IEnumerator GetNextAd()
    {
        var next = Service?.GetAd(AdUnit.InteractiveIcon) as InteractiveIcon;
        ad?.Destroy();
        ad = next;
        ChangeVisibility(false);
        if (next is null)
            yield break;
        next.Show();
        while (!next.IsReady && !next.HasFailed)
            yield return null;
        if (next.HasFailed)
            yield break;
        image!.picture = next.Tex;
        ChangeVisibility(true);
    }

    internal static void Reset()
    {
        initQueue.Clear();
        alreadyStartedInit = false;
        order = 0;
    }
}
