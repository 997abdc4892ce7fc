using Tumble.Audio;
using Tumble.Input;

namespace Hurtle;

/// <summary>
/// Teaches the first three runs. In the first, time stands still whenever the player lets go; in the third he buys an engine and a boost
/// before it starts by itself.
/// </summary>
public sealed class GameTutorial : Component
{
    /// <summary>Moves to its parent's origin when created, wherever it was authored.</summary>
    public bool setZeroPosOnCreated = true;

    /// <summary>The hand that says "hold".</summary>
    public List<GuiRectAnim> handTutorialAnims = [];
    public List<GuiImageAnim> handTutorialImageAnims = [];

    /// <summary>The hand goes for good once the boost is used up: in the first run, the second, the third.</summary>
    public bool handTutorialDisableWhenBoostEnd, secondTutorialHandDisableWhenBoostEnd = true, thirdTutorialHandDisableWhenBoostEnd = true;

    /// <summary>The hand comes in the second run too.</summary>
    public bool secondTutorialUseHandAnim = true;

    /// <summary>Keep the player from pressing anything but the upgrades.</summary>
    public List<SceneObject> thirdTutorialBlockInputs = [];
    public List<GuiRectAnim> thirdTutorialAnims = [];
    public List<GuiImageAnim> thirdTutorialImageAnims = [];

    /// <summary>Shown once that upgrade is bought.</summary>
    public List<GuiImageAnim> thirdTutorialShowWhenEngineUpgrade = [], thirdTutorialShowWhenBoostUpgrade = [];

    /// <summary>Point at that upgrade until it is bought.</summary>
    public List<SceneObject> thirdTutorialEnableForEngineUpgrade = [], thirdTutorialEnableForBoostUpgrade = [];

    List<GuiImageAnim> ThirdTutorialImages => [.. thirdTutorialImageAnims, .. thirdTutorialShowWhenEngineUpgrade, .. thirdTutorialShowWhenBoostUpgrade];

    float savedTimeScale;
    bool handTutorialAnimsState, handTutorialDisableOnFirstHit, thirdTutorialHandEnabled, wasUpgradedEngine, wasUpgradedBoost;

    public static bool IsTutorialOnScene { get; private set; }
    public static bool IsAnyTutorialEnabled { get; private set; }
    public static bool IsHandTutorialEnabled { get; private set; }
    public static bool IsSecondTutorialEnabled { get; private set; }
    public static bool IsThirdTutorialEnabled { get; private set; }

    protected override void OnCreated()
    {
        IsTutorialOnScene = true;
        IsHandTutorialEnabled = IsSecondTutorialEnabled = IsThirdTutorialEnabled = false;
        if (setZeroPosOnCreated)
            Transform.LocalPosition = Vector3.Zero;
        Enabled = false;
        HideAtOnce(handTutorialAnims, handTutorialImageAnims);
        HideAtOnce(thirdTutorialAnims, ThirdTutorialImages);
        SetActive(false, thirdTutorialBlockInputs, thirdTutorialEnableForEngineUpgrade, thirdTutorialEnableForBoostUpgrade);
        IsAnyTutorialEnabled = StartTutorial(GameManager.Instance?.AttemptsEndCounter ?? 0);
    }

    protected override void OnDestroyed()
    {
        if (IsHandTutorialEnabled)
            AudioListener.Volume = 1;
        IsAnyTutorialEnabled = IsHandTutorialEnabled = IsThirdTutorialEnabled = false;
        StopListening();
    }

    bool StartTutorial(int endedRuns)
    {
        switch (endedRuns)
        {
            case 0:
                StartHand(endsAtFirstHit: false);
                return true;
            case 1:
                IsSecondTutorialEnabled = true;
                if (secondTutorialUseHandAnim)
                    StartHand(endsAtFirstHit: true);
                return true;
            case 2:
                return TryStartThird();
            default:
                return false;
        }
    }

    void StartHand(bool endsAtFirstHit)
    {
        handTutorialDisableOnFirstHit = endsAtFirstHit;
        IsHandTutorialEnabled = true;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        if (!IsHandTutorialEnabled || !GameManager.inGameplay)
            return;
        if (IsHandOver())
        {
            EndHand();
            return;
        }
        bool isHeld = Controls.AnyHeld;
        ShowHand(!isHeld);
        float way = MathF.Min(Clock.UnscaledDelta * (isHeld ? 7 : 5), 1);
        AudioListener.Volume += ((isHeld ? 1 : 0) - AudioListener.Volume) * way;
    }

    bool IsHandOver()
    {
        if (GameManager.win || GameManager.triggerResetInvoked)
            return true;
        if (RearWheelDrive.carStopped || handTutorialDisableOnFirstHit && (RearWheelDrive.firstHitDone || RagdollController.firstHitDone))
            return true;
        return RearWheelDrive.AvailableBoostTimeNormalized <= 0
            && (GameManager.Instance?.AttemptsEndCounter == 0 && handTutorialDisableWhenBoostEnd
                || IsSecondTutorialEnabled && secondTutorialHandDisableWhenBoostEnd
                || thirdTutorialHandEnabled && thirdTutorialHandDisableWhenBoostEnd);
    }

    /// <summary>While the hand is up, time stands still.</summary>
    void ShowHand(bool show)
    {
        if (show == handTutorialAnimsState)
            return;
        handTutorialAnimsState = show;
        if (show)
        {
            savedTimeScale = Clock.Scale;
            Clock.Scale = 0;
            ShowAll(handTutorialAnims, handTutorialImageAnims);
        }
        else
        {
            Clock.Scale = savedTimeScale;
            HideAll(handTutorialAnims, handTutorialImageAnims);
        }
    }

    void EndHand()
    {
        IsHandTutorialEnabled = false;
        ShowHand(false);
        AudioListener.Volume = 1;
    }

    bool TryStartThird()
    {
        if (CarParameterManager.Instance is not { } upgrades || CoinsManager.Instance is not { } coins)
            return false;
        int enginePrice = upgrades.GetEngineUpgradePrice(), boostPrice = upgrades.GetBoostUpgradePrice();
        if (enginePrice == -1 || upgrades.engineUpgradeIndex > 0 && upgrades.tiresUpgradeIndex > 0)
            return false;
        CarParameterManager.EngineUpgradeEvent += EngineUpgradeEvent;
        CarParameterManager.BoostUpgradeEvent += BoostUpgradeEvent;
        IsThirdTutorialEnabled = true;
        SetActive(true, thirdTutorialBlockInputs, thirdTutorialEnableForEngineUpgrade, thirdTutorialEnableForBoostUpgrade);
        if (upgrades.engineUpgradeIndex > 0)
            MarkEngine();
        if (upgrades.tiresUpgradeIndex > 0)
            MarkBoost();
        if (!coins.HasCoins(enginePrice) && !coins.HasCoins(boostPrice))
            coins.AddCoins(enginePrice + boostPrice, forceSave: true, withAnim: false);
        if (wasUpgradedEngine || wasUpgradedBoost)
            HelpOut();
        ShowAll(thirdTutorialAnims, thirdTutorialImageAnims);
        return true;
    }

    public void EngineUpgradeEvent(int level)
    {
        MarkEngine();
        GoOnAfterPurchase();
    }

    public void BoostUpgradeEvent(int level)
    {
        MarkBoost();
        GoOnAfterPurchase();
    }

    void MarkEngine() => Mark(ref wasUpgradedEngine, thirdTutorialShowWhenEngineUpgrade, thirdTutorialEnableForEngineUpgrade);
    void MarkBoost() => Mark(ref wasUpgradedBoost, thirdTutorialShowWhenBoostUpgrade, thirdTutorialEnableForBoostUpgrade);

    static void Mark(ref bool bought, List<GuiImageAnim> praise, List<SceneObject> pointers)
    {
        if (bought)
            return;
        bought = true;
        foreach (var image in praise)
            image.Show();
        SetActive(false, pointers);
    }

    void GoOnAfterPurchase()
    {
        if (!wasUpgradedEngine || !wasUpgradedBoost)
        {
            HelpOut();
            return;
        }
        EndThird();
        GameManager.Instance?.StartGameplay();
    }

    /// <summary>Who could pay for one of the two must not be stuck before the second.</summary>
    void HelpOut()
    {
        if (CarParameterManager.Instance is not { } upgrades || CoinsManager.Instance is not { } coins)
            return;
        long missing = (wasUpgradedEngine ? upgrades.GetBoostUpgradePrice() : upgrades.GetEngineUpgradePrice()) - (long)coins.CoinValue;
        if (missing > 0)
            coins.AddCoins((int)Math.Min(missing, int.MaxValue), forceSave: true, withAnim: false);
    }

    void EndThird()
    {
        IsThirdTutorialEnabled = false;
        StopListening();
        StartHand(endsAtFirstHit: true);
        thirdTutorialHandEnabled = true;
        SetActive(false, thirdTutorialBlockInputs, thirdTutorialEnableForEngineUpgrade, thirdTutorialEnableForBoostUpgrade);
        HideAll(thirdTutorialAnims, ThirdTutorialImages);
    }

    void StopListening()
    {
        CarParameterManager.EngineUpgradeEvent -= EngineUpgradeEvent;
        CarParameterManager.BoostUpgradeEvent -= BoostUpgradeEvent;
    }

    static void ShowAll(List<GuiRectAnim> rects, List<GuiImageAnim> images)
    {
        foreach (var anim in rects)
            anim.Show();
        foreach (var anim in images)
            anim.Show();
    }

    static void HideAll(List<GuiRectAnim> rects, List<GuiImageAnim> images)
    {
        foreach (var anim in rects)
            anim.Hide();
        foreach (var anim in images)
            anim.Hide();
    }

    static void HideAtOnce(List<GuiRectAnim> rects, List<GuiImageAnim> images)
    {
        foreach (var anim in rects)
        {
            anim.disableObjectOnHide = true;
            anim.HideImmediately();
        }
        foreach (var anim in images)
        {
            anim.disableObjectOnHide = true;
            anim.HideImmediately();
        }
    }

    static void SetActive(bool active, params ReadOnlySpan<List<SceneObject>> lists)
    {
        foreach (var list in lists)
            foreach (var o in list)
                o.SetActive(active);
    }

    internal static void Reset() => IsTutorialOnScene = IsAnyTutorialEnabled = IsHandTutorialEnabled = IsSecondTutorialEnabled = IsThirdTutorialEnabled = false;
}
