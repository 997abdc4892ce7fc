/*
 * While a key is held, a routine sweeps powerFactor between 1 and 0 and copies it to the fills.
 * PreButtonActionDown starts it; PreButtonAction sets the key's launch power, then stops the
 * routine and scales that power.
 */
using Tumble.UI;

namespace Hurtle;

/// <summary>A bar that empties and fills while a key is held: its height as the key is let go is a factor on the power.</summary>
public sealed partial class PreGameplayBoard
{
    const float BeforeFalling = 0.66f, FullFor = 0.2f;

    public bool usePowerBar;

    /// <summary>The bar beside each key.</summary>
    public List<SceneObject> powerBarPerButtonParent = [];
    public List<Bar> powerBarImageFills = [];
    public List<GuiImageAnim> powerBarImageAnims = [];

    float powerFactor = 1;
    Routine? powerBar;

    void StartPowerBar(int buttonIndex)
    {
        if (DebugController.GetDebugValue(DebugValueType.HUD_ENABLED))
        {
            for (int i = 0; i < powerBarPerButtonParent.Count; i++)
                powerBarPerButtonParent[i].SetActive(i == buttonIndex);
            powerBarImageAnims.Show();
        }
        // Outside the HUD check, so the hold still changes the power when no bar is shown.
        powerBar = Run(SwingPower());
    }

    void StopPowerBar()
    {
        powerBar?.Stop();
        GameManager.Instance?.InvokeAfter(HidePowerBar, ChoiceShown);
        // Multiplies what the key has just set, so it must come after that: 1.15 let go at 0.5
        // gives 0.575.
        PowerIndicator.power *= powerFactor;
    }

    void HidePowerBar() => powerBarImageAnims.Hide();

    IEnumerator SwingPower()
    {
        yield return Wait.RealSeconds(BeforeFalling);
        while (true)
        {
            // Falls by 1 per second of game time; a step past 0 ends the loop unshown.
            for (powerFactor = 1; powerFactor > 0; powerFactor -= Clock.Delta)
            {
                ShowPower();
                yield return null;
            }
            for (powerFactor = 0; powerFactor < 1; powerFactor += Clock.Delta)
            {
                ShowPower();
                yield return null;
            }
            // The rise can overshoot, so the pause is pinned to exactly 1.
            powerFactor = 1;
            ShowPower();
            yield return Wait.RealSeconds(FullFor);
        }
    }

    void ShowPower()
    {
        foreach (var bar in powerBarImageFills)
            bar.value = powerFactor;
    }
}
