using Tumble.Audio;
using Tumble.UI;

namespace Hurtle;

/// <summary>Covers the first load of a process with a logo, in silence, and fades it out. What the remote values say counts from the next start on.</summary>
public sealed class StartLogoController : Component
{
    const string EnabledKey = "_GAME_START_LOGO_ENABLED";
    const string DurationKey = "_GAME_START_LOGO_DURATION";
    const string HideDurationKey = "_GAME_START_LOGO_HIDE_DURATION";

    static bool itWasCalledBefore, itWasUpdatedValues;

    public bool canUseLogo = true;

    /// <summary>The group that fades the logo out.</summary>
    public CanvasGroup? canvasGroup;

    /// <summary>The same logo on the menu: it is in its place at once, or two would be seen while one fades.</summary>
    public GuiRectAnim? logoOfMenu;

    /// <summary>How many seconds the logo is there before it fades.</summary>
    public float displayDuration = 1.5f;

    /// <summary>How many seconds the logo takes to fade.</summary>
    public float hideAnimDuration = 0.5f;

    /// <summary>Shown at the very first launch, and shown at all later ones.</summary>
    public List<SceneObject> logosAtFirstLaunch = [], logosAfterFirstLaunch = [];

    float showedCounter;

    /// <summary>The game's start waits while this is set; it ends as the fading begins.</summary>
    public static bool IsShowed { get; private set; }

    protected override void OnCreated()
    {
        IsShowed = false;
        bool itsFirstLaunchEver = !Prefs.Has(EnabledKey);
        if (!itWasUpdatedValues)
            PomkPluginsBinding.WhenReady(this, CopyRemoteValues);
        if (!itWasCalledBefore)
        {
            itWasCalledBefore = true;
            logosAtFirstLaunch.SetActive(itsFirstLaunchEver);
            logosAfterFirstLaunch.SetActive(!itsFirstLaunchEver);
            if (canUseLogo && Prefs.GetInt(EnabledKey, 1) == 1)
            {
                ShowLogo();
                return;
            }
        }
        HideLogo();
    }

    /// <summary>Without any, all stays as it was: only the very first start has a logo.</summary>
    void CopyRemoteValues()
    {
        if (!PomkPluginsBinding.IsReady)
            return;
        itWasUpdatedValues = true;
        Prefs.SetInt(EnabledKey, RemoteValue.GetParameter(EnabledKey, Prefs.GetInt(EnabledKey) == 1) ? 1 : 0);
        Prefs.SetFloat(DurationKey, Math.Clamp(RemoteValue.GetParameter(DurationKey, displayDuration), 0.5f, 5));
        Prefs.SetFloat(HideDurationKey, Math.Clamp(RemoteValue.GetParameter(HideDurationKey, hideAnimDuration), 0, 3));
    }

    void ShowLogo()
    {
        if (!Prefs.Has(EnabledKey))
            Prefs.SetInt(EnabledKey, 0);
        AudioListener.Volume = 0;
        displayDuration = Prefs.GetFloat(DurationKey, displayDuration);
        hideAnimDuration = Prefs.GetFloat(HideDurationKey, hideAnimDuration);
        showedCounter = 0;
        IsShowed = true;
        SetLogo(1);
        canvasGroup.OrNull()?.Object.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (showedCounter >= displayDuration)
        {
            IsShowed = false;
            if (logoOfMenu.OrNull() is { IsAnimating: true, show: true } sliding)
                sliding.ShowImmediately();
            float alphaFactor = hideAnimDuration > 0 ? 1 - (showedCounter - displayDuration) / hideAnimDuration : 0;
            SetLogo(Math.Clamp(alphaFactor, 0, 1));
            AudioListener.Volume = Math.Clamp(1 - alphaFactor, 0, 1);
            if (alphaFactor <= 0)
                HideLogo();
        }
        showedCounter += Clock.FixedStep;   // a step for each picture, so its seconds are a little shorter than the clock's
    }

    void HideLogo()
    {
        AudioListener.Volume = 1;
        canvasGroup.OrNull()?.Object.SetActive(false);
        IsShowed = false;
        Object.SetActive(false);
    }

    void SetLogo(float alpha)
    {
        if (Alive(canvasGroup))
            (canvasGroup.alpha, canvasGroup.blocksPointer) = (alpha, IsShowed);   // who sees the menu can press it
    }

    internal static void Reset() => IsShowed = itWasCalledBefore = itWasUpdatedValues = false;
}
