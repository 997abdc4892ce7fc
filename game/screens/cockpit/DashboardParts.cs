using Tumble.Input;

namespace Hurtle.Screens;

/// <summary>The crack in the windscreen: each time another one.</summary>
public sealed class DashboardBrokenGlass : Component
{
    public Transform? brokenGlassTrans;

    /// <summary>By how far it may lie from its place, how much larger it may be, and how far turned, in degrees.</summary>
    public Vector3 maxRandomOffset;
    public float maxRandomScale = 1, maxRandomRotation;

    public void Show()
    {
        if (!Alive(brokenGlassTrans))
            return;
        brokenGlassTrans.LocalPosition = Dice.Real(-maxRandomOffset, maxRandomOffset);
        brokenGlassTrans.LocalScale = new Vector3(Dice.Real(1, maxRandomScale));
        brokenGlassTrans.LocalEuler = new Vector3(0, 0, Dice.Real(0, maxRandomRotation));
        brokenGlassTrans.Object.SetActive(true);
    }
}

/// <summary>Something on the dashboard that is there on some levels only.</summary>
public sealed class DashboardAccessories : Component
{
    /// <summary>Places in the list of levels, both included.</summary>
    public int unlockFromLevelIndex, unlockToLevelIndex = 999999;

    protected override void OnFirstFrame()
    {
        if (LevelSelectController.CurrentLevelIndex is var level && (level < unlockFromLevelIndex || level > unlockToLevelIndex))
            Object.SetActive(false);
    }
}

/// <summary>Hangs from the mirror and swings: a little on the way, wildly after a crash.</summary>
public sealed class DashboardHangingOrnament : Component
{
    /// <summary>Factors on its swing right after a crash, and once it has calmed down.</summary>
    const float Wild = 400, Calm = 10;

    /// <summary>How it swings within two seconds.</summary>
    public Curve rotationAnim = Curve.Through((0, 0), (0.5f, 1), (1, 0), (1.5f, -1), (2, 0));

    /// <summary>Factors on it while the screen is held, and while it isn't.</summary>
    public float inputDownMultiplier = 9, inputUpMultiplier = 2;

    float targetMagnitudeMultiplier = 1, currentMagnitudeMultiplier = 1;
    bool crashed;

    public void EnableCrash() => (crashed, targetMagnitudeMultiplier) = (true, Wild);

    protected override void OnFrame()
    {
        targetMagnitudeMultiplier = crashed ? Ease.Mix(targetMagnitudeMultiplier, Calm, Clock.Delta) : Controls.PointerHeld ? inputDownMultiplier : inputUpMultiplier;
        currentMagnitudeMultiplier = Ease.Mix(currentMagnitudeMultiplier, targetMagnitudeMultiplier, 4 * Clock.Delta);
        float angle = rotationAnim.At((float)(Clock.GameTime % 2)) * currentMagnitudeMultiplier;
        Transform.LocalRotation = Ease.Mix(Transform.LocalRotation, Angles.ToTurn(0, 0, angle), 8 * Clock.Delta);
    }
}
