using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Talvori.UI;
using Tumble.Audio;
using Tumble.Input;

namespace Hurtle;

/// <summary>
/// Teaches the first three runs. In the first, time stands still whenever the player lets go; in the third he buys an engine and a boost
/// before it starts by itself.
/// </summary>
public sealed partial class GameTutorial : Component
{
    /// <summary>The lesson moves to its parent's origin when it is created, wherever it was authored.</summary>
    public bool setZeroPosOnCreated = true;

    /// <summary>The hand that says "hold".</summary>
    public List<GuiRectAnim> handTutorialAnims = [];
    public List<GuiImageAnim> handTutorialImageAnims = [];

    /// <summary>What the hand says; in the air holding does something else.</summary>
    public Label? handText;
    public string keyInAir = "";

    /// <summary>The hand goes for good once the boost is used up: in the first run, the second, the third.</summary>
    public bool handTutorialDisableWhenBoostEnd, secondTutorialHandDisableWhenBoostEnd = true, thirdTutorialHandDisableWhenBoostEnd = true;

    /// <summary>The hand comes in the first run, the second, and the third.</summary>
    public bool firstTutorialUseHandAnim = true, secondTutorialUseHandAnim = true, thirdTutorialUseHandAnim = true;

    float savedTimeScale;
    bool handTutorialAnimsState, handTutorialDisableOnFirstHit, thirdTutorialHandEnabled;

    static readonly PerRun<bool> isHere = new(false), isAnyOn = new(false), isHandOn = new(false), isSecondOn = new(false), isThirdOn = new(false);

    public static bool IsTutorialOnScene { get => isHere.Value; private set => isHere.Value = value; }
    public static bool IsAnyTutorialEnabled { get => isAnyOn.Value; private set => isAnyOn.Value = value; }
    public static bool IsHandTutorialEnabled { get => isHandOn.Value; private set => isHandOn.Value = value; }
    public static bool IsSecondTutorialEnabled { get => isSecondOn.Value; private set => isSecondOn.Value = value; }
    public static bool IsThirdTutorialEnabled { get => isThirdOn.Value; private set => isThirdOn.Value = value; }

    protected override void OnCreated()
    {
        IsTutorialOnScene = true;
        if (setZeroPosOnCreated)
            Transform.LocalPosition = Vector3.Zero;
        Enabled = false;
        PutAway(handTutorialAnims, handTutorialImageAnims);
        PutAway(thirdTutorialAnims, ThirdTutorialImages);
        ShowUpgradeObjects(false);
        IsAnyTutorialEnabled = !GameManager.liveOps && StartTutorial(GameManager.Instance?.AttemptsEndCounter ?? 0);
    }

    protected override void OnDestroyed()
    {
        if (IsHandTutorialEnabled)
            AudioListener.Volume = 1;
        IsAnyTutorialEnabled = IsHandTutorialEnabled = IsThirdTutorialEnabled = false;
        StopListening();
    }

    static void PutAway(List<GuiRectAnim> rects, List<GuiImageAnim> images)
    {
        foreach (var anim in rects)
            anim.disableObjectOnHide = true;
        foreach (var anim in images)
            anim.disableObjectOnHide = true;
        rects.HideImmediately();
        images.HideImmediately();
    }

    bool StartTutorial(int endedRuns)
    {
        switch (endedRuns)
        {
            case 0:
                if (firstTutorialUseHandAnim)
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
        bool isHeld = Controls.PointerHeld;   // no other key drives
        ShowHand(!isHeld && !IsBeingThrown);
        float way = MathF.Min(Clock.UnscaledDelta * (isHeld ? 7 : 5), 1);
        AudioListener.Volume += ((isHeld ? 1 : 0) - AudioListener.Volume) * way;
    }

    /// <summary>Real seconds from the press to where a hero without a vehicle flies: only there he does something else while it is held.</summary>
    const float Throw = 1.2f;

    static bool IsBeingThrown => GameRules.Now.HeroTumbles && NewCarCounterManager.Instance?.CarScript is { } hero && Clock.Real < hero.jumpTime + Throw;

    /// <summary>A slow motion that began before it would set time going under the hand.</summary>
    protected override void OnLateFrame()
    {
        if (handTutorialAnimsState && Clock.Scale > 0)
            (savedTimeScale, Clock.Scale) = (Clock.Scale, 0);
    }

    bool IsHandOver()
    {
        if (GameManager.win || FinishTrigger.IsDone || GameManager.triggerResetInvoked || RearWheelDrive.carStopped && !GameRules.Now.HeroTumbles)
            return true;
        if (NewCarCounterManager.Instance?.CarScript is { isEnded: true } or { hasReseted: true })
            return true;   // time has to run on up to the result
        if (handTutorialDisableOnFirstHit && (RearWheelDrive.firstHitDone || RagdollController.firstHitDone))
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
            if (Alive(handText) && keyInAir.Length > 0 && NewCarCounterManager.Instance?.CarScript is { afterJump: true })
                handText.LocalizedStringKey = keyInAir;
            savedTimeScale = Clock.Scale;
            Clock.Scale = 0;
            handTutorialAnims.Show();
            handTutorialImageAnims.Show();
        }
        else
        {
            Clock.Scale = savedTimeScale;
            handTutorialAnims.Hide();
            handTutorialImageAnims.Hide();
        }
    }

    /// <summary>For the first hit of a hero who flies without a boost: holding does nothing any more.</summary>
    public void EndHand()
    {
        IsHandTutorialEnabled = false;
        ShowHand(false);
        AudioListener.Volume = 1;
    }
}
