/*
 * Polls the save state each frame and, once the menu is free, reports new trouble through the
 * shared question box, remembering it in a static set that outlives the component.
 */
using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>Tells the player over the menu, once each in a process, that his saved game was damaged or that nothing can be saved.</summary>
public sealed class SaveNotice : Component
{
    static readonly HashSet<SaveTrouble> told = [SaveTrouble.None];

    protected override void OnFrame()
    {
        var trouble = Prefs.Trouble;
        // ShowPopup ignores calls while a box is up, so trouble waits here, still untold, for a
        // later frame.
        if (told.Contains(trouble) || !Core.IsInitialized || StartLogoController.IsShowed || QuestionPopup.IsShowed
            || BoardManager.Instance is not { CurrentBoard: BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu } || GameManager.inGameplay)
            return;
        told.Add(trouble);
        QuestionPopup.Instance?.ShowPopup(LocalizeString.GetLocalize("sorry", "Sorry"), TextOf(trouble), LocalizeString.GetLocalize("ok", "Ok"));
    }

    static string TextOf(SaveTrouble trouble) => trouble == SaveTrouble.Damaged
        ? LocalizeString.GetLocalize("save_damaged", "Your saved game was damaged. All that could be rescued is back.")
        : LocalizeString.GetLocalize("nothing_saved", "Nothing can be saved: the disk is full or read-only.");

    internal static void Reset()
    {
        told.Clear();
        // Without None in the set, an untroubled save would pass the check and TextOf would say
        // nothing can be saved.
        told.Add(SaveTrouble.None);
    }
}
