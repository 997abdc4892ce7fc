using Hurtle.Audio;

namespace Hurtle.Modes.MatchRace;

/// <summary>The slot machine: all keys show one form after another, then settle from left to right.</summary>
public sealed partial class ChunkPicker
{
    /// <summary>Seconds before it spins, for which it spins, and from round to round.</summary>
    const float Delay = 0.33f, buttonsAnimTime = 1, buttonsAnimDeltaTime = 0.075f;

    const float pitchDelta = 0.01f;

    List<CarTypeButton> buttons = [];
    AnimatedObject?[] buttonsAnims = [];
    Routine? spinning;
    float pitch = 1;
    bool isPickingAnim, shortAnim, pitchMark;

    /// <summary>Finds the keys of the forms that a track uses, without the hidden one from which they are made.</summary>
    void FindButtons()
    {
        buttons = [.. (buttonsParent?.Object.AllInChildren<CarTypeButton>(inactiveToo: true) ?? []).Where(static b => b.Object.ActiveSelf)];
        buttonsAnims = [.. buttons.Select(static b => b.ButtonImage.Get<AnimatedObject>())];
    }

    public void ShowPickerAnimation()
    {
        spinning?.Stop();
        spinning = Run(PickerAnimationCor());
    }

    IEnumerator PickerAnimationCor()
    {
        isPickingAnim = true;
        yield return Wait.Seconds(Delay);
        pitch = 1;
        pitchMark = false;
        if (!shortAnim)
            for (float end = Clock.Now + buttonsAnimTime - buttonsAnimDeltaTime * buttons.Count; Clock.Now < end;)
            {
                for (int i = 0; i < buttons.Count; i++)
                {
                    Show(i, DrawForm(buttons[i]));
                    yield return Wait.Seconds(buttonsAnimDeltaTime / buttons.Count * i);
                }
                yield return Wait.Seconds(buttonsAnimDeltaTime);
            }
        yield return PickerAnimationEndCor();
    }

    IEnumerator PickerAnimationEndCor()
    {
        for (int i = 0; i < buttons.Count; i++)
        {
            Show(i, FinalForm(buttons[i]));
            yield return Wait.Seconds(buttonsAnimDeltaTime / buttons.Count * i);
        }
        isPickingAnim = false;
    }

    void SettleQuickly()
    {
        if (!isPickingAnim)
            return;
        spinning?.Stop();
        spinning = Run(PickerAnimationEndCor());
    }

    /// <summary>Any but the one that it shows and the one on which it will end.</summary>
    static CarTypeParams? DrawForm(CarTypeButton button)
    {
        var others = CarTypeController.Instance!.CarParams.FindAll(
            p => p.isUnlocked && p.sprite != button.ButtonSprite && p.carType != button.carTypeEnum);
        return others.Count > 0 ? Dice.Pick(others) : FinalForm(button);
    }

    static CarTypeParams? FinalForm(CarTypeButton button) => CarTypeController.Instance?.GetParams(button.carTypeEnum);

    void Show(int place, CarTypeParams? form)
    {
        if (form is null)
            return;
        buttons[place].Show(form);
        buttonsAnims[place]?.Disable(setStartPos: true);
        buttonsAnims[place]?.Enable();
        Vibration.PlayMediumVibe();
        SfxManager.Instance?.PlaySound(pitchMark ? SfxManager.ClipType.resultPageTick : SfxManager.ClipType.resultPageTick2, 1, pitch);
        pitchMark = !pitchMark;
        pitch += pitchDelta;
    }
}
