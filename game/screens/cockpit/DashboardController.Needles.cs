using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>The small speedometer, which trembles, and the gauge of the boost.</summary>
public sealed partial class DashboardController
{
    /// <summary>Their angles at 0 and 1.</summary>
    static readonly (float From, float To) small = (494, 226.5f), boost = (180, -180);

    /// <summary>By how much the small needle trembles, and how often a second.</summary>
    const float Tremble = 0.033f, Trembles = 4;

    public Transform? smallSpeedometerRotateParent;

    public bool useBoost = true;
    public Transform? boostRotateTrans;
    public Image? boostFillImage;

    /// <summary>The needle points to (fill + the first) × the second.</summary>
    public float boostAddFactor = 0.105f, boostMultiplierFactor = 0.82f;

    float smallRotationFactor = 1, smallRotationFactorDisortion, boostFactor;
    bool boostStartAnim;

    /// <summary>Lets the boost's gauge fill up.</summary>
    public void BoostStartAnim() => boostStartAnim = true;

    void TurnNeedles()
    {
        float tremble = Rounding.ToInt(Clock.SinceLoad * Trembles) % 2 == 0 ? Tremble : -Tremble;
        smallRotationFactorDisortion = Ease.Mix(smallRotationFactorDisortion, tremble, 2 * Clock.Delta);
        Turn(smallSpeedometerRotateParent, small, smallRotationFactor + smallRotationFactorDisortion);
        if (!useBoost || !Alive(boostFillImage))
            return;
        if (boostStartAnim)
        {
            boostFillImage.fillAmount += 0.85f * Clock.Delta;
            boostStartAnim = boostFillImage.fillAmount < 1;
        }
        boostFactor = Ease.Mix(boostFactor, (boostFillImage.fillAmount + boostAddFactor) * boostMultiplierFactor, 3 * Clock.Delta);
        Turn(boostRotateTrans, boost, boostFactor);
    }

    static void Turn(Transform? needle, (float From, float To) angles, float share)
    {
        if (Alive(needle))
            needle.LocalEuler = new Vector3(0, 0, Ease.Mix(angles.From, angles.To, share));
    }
}
