using System.Globalization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>Shows the speed that the vehicle tells it: a number, a needle, a bar; and the speed of the jump and the distances, once a run each.</summary>
public sealed class Speedometer : SceneSingleton<Speedometer>
{
    const float MilesPerKilometre = 0.621371f;

    /// <summary>Full bar, in the shown unit. A vehicle that has a limit of its own says so.</summary>
    [NotStored] public float limit = 25;

    /// <summary>The needle turns about it, by degrees over km/h.</summary>
    public Transform? indicatorParent;
    public Curve speedometerCurve = Curve.Through((0, 120), (200, -120));

    /// <summary>The number, and another that shows the same.</summary>
    public UiText? speedometerTxt, speedometerTxt2;

    public UiText? speedometerJumpTxt, speedometerDistanceTxt, speedometerFinalDistanceTxt;

    /// <summary>Shows the number all the time, not only at the jump.</summary>
    public bool showTxt;

    /// <summary>The number stands without a unit.</summary>
    public bool showRawValue;

    /// <summary>How the unit stands behind the number; for marks that make it smaller.</summary>
    public string unitFormat = " {0}";

    public Image? speedIndicatorFill;
    public float speedFillMin, speedFillMax = 1;

    /// <summary>The last shown speed, in the shown unit.</summary>
    [NotStored] public float currentSpeed;

    /// <summary>Lets the number flicker while the vehicle moves.</summary>
    public bool addNoise;

    /// <summary>Factor on the speed that the needle shows.</summary>
    public float speedMultiplier = 1;

    bool hasJumpSpeed, hasLandingDistance, hasFinalDistance;
    int shownSpeed = -1;

    public static bool UseMPH => GameRules.Now.ShowsMilesPerHour;

    static string Unit => UseMPH ? LocalizeString.Unit("mph", "MPH") : LocalizeString.Unit("kmh", "km/h");

    protected override void OnCreated()
    {
        base.OnCreated();
        Write(UseMPH ? "0" + string.Format(CultureInfo.InvariantCulture, unitFormat, Unit) : "");
        foreach (var text in new[] { speedometerJumpTxt, speedometerDistanceTxt, speedometerFinalDistanceTxt })
            if (Alive(text))
                text.Text = "";
        if (Alive(speedIndicatorFill))
            speedIndicatorFill.fillAmount = 0;
    }

    /// <param name="speed">km/h, below 0 backwards.</param>
    public void SetSpeed(float speed)
    {
        currentSpeed = InShownUnit(speed) + (addNoise && speed > 3 ? Noise.At(Clock.Now, Clock.Now) * 3 : 0);
        if (showTxt && Rounding.ToInt(currentSpeed) != shownSpeed)
        {
            shownSpeed = Rounding.ToInt(currentSpeed);
            Write(Format(currentSpeed, withUnit: !showRawValue));
        }
        if (Alive(indicatorParent))
            indicatorParent.LocalEuler = new Vector3(0, 0, speedometerCurve.At(speedMultiplier * speed));
        if (Alive(speedIndicatorFill))
            speedIndicatorFill.fillAmount = Ease.Mix(speedFillMin, speedFillMax, currentSpeed / limit);
    }

    public void SetJumpSpeed(float speed)
    {
        if (hasJumpSpeed)
            return;
        hasJumpSpeed = true;
        Write(Format(InShownUnit(speed), withUnit: true));
        shownSpeed = -1;
    }

    public void SetLandingDistance(float meters) => ShowOnce(ref hasLandingDistance, speedometerDistanceTxt, meters);
    public void SetFinalDistance(float meters) => ShowOnce(ref hasFinalDistance, speedometerFinalDistanceTxt, meters);

    static void ShowOnce(ref bool isShown, UiText? text, float meters)
    {
        if (!isShown && Alive(text))
            text.Text = Digits.Grouped(meters) + " " + LocalizeString.Unit("m", "m");
        isShown = true;
    }

    /// <summary>A speed in km/h, in the unit that is shown.</summary>
    internal static float InShownUnit(float speed) => MathF.Abs(speed) * (UseMPH ? MilesPerKilometre : 1);

    string Format(float speed, bool withUnit) =>
        Digits.Grouped(speed) + (withUnit ? string.Format(CultureInfo.InvariantCulture, unitFormat, Unit) : "");

    void Write(string text)
    {
        if (Alive(speedometerTxt))
            speedometerTxt.Text = text;
        if (Alive(speedometerTxt2))
            speedometerTxt2.Text = text;
    }
}
