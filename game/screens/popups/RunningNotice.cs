using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>All that a second start shows while the game is running already. Its key ends the program.</summary>
public sealed class RunningNotice : Component
{
    protected override void OnFirstFrame() => Core.WhenReady(static () => QuestionPopup.Instance?.ShowPopup(
        LocalizeString.GetLocalize("sorry", "Sorry"), LocalizeString.GetLocalize("running_already", "The game is running already."),
        LocalizeString.GetLocalize("ok", "Ok"), "", App.Quit, null));
}
