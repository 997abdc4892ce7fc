using Hurtle.Screens;
using Hurtle.Services;
using Quillfen.HyperCasual;

namespace Hurtle.Rewards;

/// <summary>The rows of the other games.</summary>
public sealed partial class CoinsStorePanel
{
    /// <summary>The first row, from which the others are made.</summary>
    public ButtonCoinsForCP? crossPromoOriginButton;
    public int crossPromoRewardMinValue = 500;

    /// <summary>So many games that the player hasn't seen yet are offered at once.</summary>
    public int maxCrossPromoOnScreen = 2;

    /// <summary>Games that are offered first, in this order.</summary>
    public List<DisplayAppEnumType> crossPromoOrder = [];

    List<ButtonCoinsForCP> crossPromoButtons = [];
    int crossPromoRewardValue = -1;
    DisplayAppEnumType openingAppType = DisplayAppEnumType.NONE;

    public int CrossPromoRewardValue => crossPromoRewardValue;

    protected override void SetUp()
    {
        crossPromoOriginButton?.Object.SetActive(false);
        PlaceNotice();
    }

    IEnumerator InitWhenReady()
    {
        yield return null;
        RefreshNotificationDot();
        do
            yield return null;
        while (!POMKIT.initializationComplete);
        PomkPluginsBinding.WhenReady(this, InitCrossPromoButtons);
    }

    public void InitCrossPromoButtons()
    {
        if (!Alive(crossPromoOriginButton) || PomkPluginsBinding.isInReview || !DisplayAppController.IsCrossPromoEnabled)
            return;
        crossPromoOrder = SiblingVisits.OrderOf(crossPromoOrder, nameof(CoinsStorePanel));
        crossPromoRewardValue = SiblingVisits.RewardOf(crossPromoRewardMinValue);
        if (crossPromoOrder.Count > 0)
        {
            DisplayAppController.AppDisplayedEvent += UnlockCrossPromo;
            DisplayAppController.AppFailDisplayedEvent += UnlockCrossPromoFail;
            crossPromoButtons = ButtonList.Make(crossPromoOriginButton, crossPromoOrder.Count);
            for (int i = 0; i < crossPromoButtons.Count; i++)
                crossPromoButtons[i].Init(crossPromoOrder[i], crossPromoRewardValue);
        }
        RefreshCrossPromoButtons();
    }

    void StopListeningToVisits()
    {
        DisplayAppController.AppDisplayedEvent -= UnlockCrossPromo;
        DisplayAppController.AppFailDisplayedEvent -= UnlockCrossPromoFail;
    }

    /// <summary>First what can still be earned, then what was.</summary>
    public void RefreshCrossPromoButtons()
    {
        int offered = 0;
        foreach (var button in crossPromoButtons)
        {
            bool isSeen = IsCrossPromoUnlocked(button.AppType), isOffered = !isSeen && offered < maxCrossPromoOnScreen;
            button.SetButtonInstallState(isSeen);
            button.SetIconAnimDeltaPercentage(isOffered, offered * 0.1f % 1);
            button.SetButtonVisibleState(isSeen || isOffered);
            if (isOffered)
                button.Object.SiblingIndex = offered++;
        }
        RefreshNotificationDot();
    }

    /// <summary>One visit at a time: who presses another while the first game opens is on his way to that.</summary>
    public void OpenCrossPromo(DisplayAppEnumType app)
    {
        if (!IsCrossPromoInQueue(app) || DisplayAppController.IsVisiting)
            return;
        openingAppType = app;
        DisplayAppController.DisplayAppPage(app, "coins_store");
    }

    /// <summary>The player had a look. It pays if this store sent him, and only once.</summary>
    public void UnlockCrossPromo(DisplayAppEnumType app)
    {
        bool isOurs = app != DisplayAppEnumType.NONE && app == openingAppType;
        openingAppType = DisplayAppEnumType.NONE;
        if (!isOurs || IsCrossPromoUnlocked(app))
            return;
        SiblingVisits.MarkPaid(app);
        Pay(crossPromoRewardValue);
        if (crossPromoButtons.Find(b => b.AppType == app) is { } button)
        {
            button.SetButtonInstallState(true);
            button.SetIconAnimDeltaPercentage(false, 0);
        }
        RefreshNotificationDot();
    }

    public void UnlockCrossPromoFail(DisplayAppEnumType app) => openingAppType = DisplayAppEnumType.NONE;

    public bool IsCrossPromoUnlocked(DisplayAppEnumType app) => crossPromoOrder.Count > 0 && SiblingVisits.IsPaid(app);
    public bool IsCrossPromoInQueue(DisplayAppEnumType app) => app != DisplayAppEnumType.NONE && crossPromoOrder.Contains(app);
}
