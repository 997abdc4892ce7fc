/*
 * Counts a number up frame by frame with ticks of sound and vibration, and draws the distance, the
 * way and the vehicle on it. The reveal routines pass CountUp a goal, a step and a callback that
 * draws. A touch sets the shared skip, which ends that count and shortens the counts and pauses
 * after it.
 */
using System.Globalization;
using Hurtle.Audio;
using Tumble.Input;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Results;

/// <summary>Numbers that count up with ticks, and the vehicle that rides along the way meanwhile.</summary>
public sealed partial class ResultScreenManager
{
    bool skip, waitForReleaseInput, pitchMark;
    int vibraCount;
    float pitch;

    /// <summary>
    /// The goal itself is left to the caller to write: 60 by steps of 25 shows 0, 25 and 50, then
    /// ends. Even with skip set, one frame is shown.
    /// </summary>
    IEnumerator CountUp(int goal, int step, Action<int> show)
    {
        vibraCount = 0;
        int value = 0;
        do
        {
            show(value);
            // Adding as long keeps a sum near the int limit from wrapping; a step below 1 would
            // never reach the goal.
            value = (int)Math.Min(goal, (long)value + Math.Max(step, 1));
            Tick();
            yield return null;
            CheckInput();
        }
        while (!skip && value < goal);
    }

    void Tick()
    {
        const float PitchDelta = 0.01f;
        // Sounds on frames 0, 5, 10 and so on; pitch climbs 0.01 each time until a caller resets
        // it to 1.
        if (vibraCount++ % 5 != 0)
            return;
        Vibration.PlayMediumVibe(force: true);
        SfxManager.Instance?.PlaySound(pitchMark ? SfxManager.ClipType.resultPageTick : SfxManager.ClipType.resultPageTick2, pitch: pitch);
        pitchMark = !pitchMark;
        pitch += PitchDelta;
    }

    /// <summary>A touch skips the counting; one that was held since the run has to be let go first.</summary>
    void CheckInput()
    {
        if (!Controls.AnyHeld)
            waitForReleaseInput = false;
        else if (!waitForReleaseInput)
            skip = true;
    }

    /// <summary>Digits differ in width: what stands beside a number that counts keeps still.</summary>
    static void ReserveRoom(UiText? text, string final)
    {
        if (Alive(text) && text.Get<LayoutElement>() is { } element)
            element.width = text.WidthOf(final);
    }

    void ShowDistance(int metres)
    {
        if (GameRules.Now.DistanceUnit is { Length: > 0 } unit)
            distanceTxt!.Text = metres.ToString(CultureInfo.InvariantCulture) + unit;
        else
            SetTextParameter.SetValueTxt(distanceTxt, Digits.Grouped(metres), "", "");
    }

    void ShowWay(float part)
    {
        if (Alive(progressBarImageFill))
            progressBarImageFill.value = part;
        if (Alive(barPointer) && Alive(barPointer0) && Alive(barPointer1))
            barPointer.LocalPosition = Ease.Mix(barPointer0.LocalPosition, barPointer1.LocalPosition, part);
        // Where variants count, FillNextLevel drives this same fill.
        if (useSimpleProgressImage && !RunProgress.CountsVariants && Alive(nextImageButton))
            nextImageButton.fillAmount = part;
        if (finishedLevel && part >= 1 && Alive(barTargetEnabled))
            barTargetEnabled.Enabled = true;
    }

    void ShowCrash(bool crashed)
    {
        // With only one of the two pictures, neither is switched, so the vehicle can't vanish.
        if (!Alive(barPointerNormal) || !Alive(barPointerCrash))
            return;
        barPointerNormal.SetActive(!crashed);
        barPointerCrash.SetActive(crashed);
    }
}
