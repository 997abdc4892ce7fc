using Hurtle.Audio;
using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>How far the next form is, for pages that show it. Races add nothing, as all forms can be driven from the start; videos do.</summary>
public sealed partial class MatchRaceResultScreen
{
    const float BeforeFill = 0.5f;

    /// <summary>The form's picture, which fills up, and how far it has, in percent.</summary>
    public Image? unlockImageButton;
    public UiText? unlockImageText;

    /// <summary>Brings the picture and its number.</summary>
    public GuiRectAnim? unlockImageAnim;

    /// <summary>Animations that play once the picture is full.</summary>
    public List<AnimatedObject> unlockImageDoneAnims = [];

    /// <summary>How much of the picture fills in a second; 1 is all of it.</summary>
    public float unlockImageButtonSpeed = 0.4f;

    /// <summary>The key to the video, which adds twice what it would without one.</summary>
    public GuiRectAnim? videoButtonAnim;

    void ShowProgress(float part)
    {
        if (Alive(unlockImageButton))
            unlockImageButton.fillAmount = part;
        if (Alive(unlockImageText))
            unlockImageText.Text = FormattableString.Invariant($"{Rounding.ToInt(part * 100)}%");
    }

    /// <summary>A video was watched for the next form.</summary>
    public void AddVideoReward()
    {
        videoButtonAnim.OrNull()?.Hide();
        var race = CarTypeController.Instance!;
        float old = race.CurrentProgress_0_1, added = race.AddLevelProgress_0_1(CurrentLevel) * (Alive(videoButtonAnim) ? 2 : 1);
        race.CurrentProgress_0_1 = old + added;
        Run(Fill(old, MathF.Min(old + added, 1)));
    }

    public void VideoAdCancelOrFail() => videoButtonAnim.OrNull()?.Show();

    IEnumerator Fill(float part, float goal)
    {
        const float PitchDelta = 0.01f;
        unlockImageAnim.OrNull()?.Show();
        yield return Wait.Seconds(BeforeFill);
        float pitch = 1;
        for (int frame = 0; part < goal; frame++)
        {
            part = Controls.AnyHeld ? goal : MathF.Min(part + unlockImageButtonSpeed * Clock.Delta, goal);
            ShowProgress(part);
            if (frame % 5 == 0)
            {
                Vibration.PlayMediumVibe();
                SfxManager.Instance?.PlaySound(frame % 10 == 0 ? SfxManager.ClipType.resultPageTick2 : SfxManager.ClipType.resultPageTick, 1, pitch);
                pitch += PitchDelta;
            }
            yield return null;
        }
        if (goal < 1)
            yield break;
        foreach (var anim in unlockImageDoneAnims)
            anim.Enable();
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.upgrade);
    }
}
