namespace Hurtle;

/// <summary>
/// Hints for builds without the guided first runs: what to press before the first run, and before the second one upgrade after another, for which
/// the player gets what he can't pay. Who starts a run has seen enough.
/// </summary>
public sealed class SimpleTutorial : Component
{
    /// <summary>Shown before the first run.</summary>
    public List<SceneObject> firstAttemptTutorial = [];

    /// <summary>Shown before the second run: for engine, boost and earnings, in this order.</summary>
    public List<SceneObject> secondAttemptTutorial = [];

    readonly Action?[] presses = new Action?[3];

    /// <summary>The hints for the upgrades are on the screen.</summary>
    public static bool isTutorial2 { get => isSecondOn.Value; private set => isSecondOn.Value = value; }

    static readonly PerRun<bool> isSecondOn = new(false);

    public static bool AllowTutorial1
    {
        get => GameManager.Instance is not { AttemptsEndCounter: > 0 } && Prefs.GetInt("tut1", 1) == 1;
        set => Prefs.SetInt("tut1", value ? 1 : 0);
    }

    public static bool AllowTutorial2
    {
        get => GameManager.Instance is not { AttemptsEndCounter: >= 2 } && Prefs.GetInt("tut2", 1) == 1;
        set => Prefs.SetInt("tut2", value ? 1 : 0);
    }

    /// <summary>The step before the second run that was paid last, -1 for none: a chosen level loads the menu anew, and the hints go on with it.</summary>
    static int PaidStep { get => Prefs.GetInt("tut2Step", -1); set => Prefs.SetInt("tut2Step", value); }

    protected override void OnCreated()
    {
        firstAttemptTutorial.SetActive(false);
        secondAttemptTutorial.SetActive(false);
        if (!AllowTutorial1 && !AllowTutorial2)
            return;
        GameManager.Instance?.OnGameplayStart.Add(DisableTutorials);
        if (!AllowTutorial1)
            ListenToUpgrades();
    }

    protected override void OnFirstFrame()
    {
        if (!DebugController.GetDebugValue(DebugValueType.HUD_ENABLED) || GameManager.inGameplay || GameManager.Instance is not { } game)
            return;
        if (AllowTutorial1 && game.AttemptsCounter == 0)
            firstAttemptTutorial.SetActive(true);
        else if (AllowTutorial2 && game.AttemptsCounter == 1)
            EnableSecondAttemptTutorial(Math.Max(PaidStep, 0));
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(DisableTutorials);
        StopListening();
    }

    void ListenToUpgrades()
    {
        if (Upgrades.Current is not { } upgrades)
            return;
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
        {
            if (upgrades.LevelOf(which) > 0)   // pressed before the menu was loaded anew
                continue;
            int at = (int)which;
            presses[at] = () =>
            {
                upgrades.PressOf((Upgrade)at)?.Remove(presses[at]!);
                EnableSecondAttemptTutorial(at + 1);
            };
            upgrades.PressOf(which)?.Add(presses[at]!);
        }
    }

    void StopListening()
    {
        for (var which = Upgrade.Engine; which <= Upgrade.Earnings; which++)
            if (presses[(int)which] is { } press)
                Upgrades.Current?.PressOf(which)?.Remove(press);
    }

    /// <summary>Shows a step of the hints before the second run. After the last one they are over.</summary>
    public void EnableSecondAttemptTutorial(int step)
    {
        if (step >= secondAttemptTutorial.Count)
        {
            DisableSecondAttemptTutorial();
            return;
        }
        isTutorial2 = true;
        if (step != PaidStep && Upgrades.Current is { } upgrades && CoinsManager.Instance is { } wallet && upgrades.PriceOf((Upgrade)step) - (long)wallet.Coins is > 0 and var missing)
            wallet.AddCoins((int)missing, forceSave: true, withAnim: false);   // goes to the disk with the step
        PaidStep = step;
        for (int i = 0; i < secondAttemptTutorial.Count; i++)
            secondAttemptTutorial[i].SetActive(i == step);
    }

    public void DisableSecondAttemptTutorial()
    {
        secondAttemptTutorial.SetActive(false);
        AllowTutorial2 = isTutorial2 = false;
    }

    public void DisableTutorials()
    {
        GameManager.Instance?.OnGameplayStart.Remove(DisableTutorials);
        StopListening();
        if (GameManager.Instance is { AttemptsCounter: > 1 })
            DisableSecondAttemptTutorial();
        else
        {
            AllowTutorial1 = false;
            firstAttemptTutorial.SetActive(false);
        }
    }
}
