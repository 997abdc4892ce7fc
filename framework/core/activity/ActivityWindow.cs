/*
 * Passes the activity's requests on to the window that the UI service knows, and reports through
 * exactly the callbacks given. The window is looked up at each call and not kept, so one that
 * appears or goes later is taken into account.
 */
using Talvori.UI;

namespace Talvori;

/// <summary>The window that covers the screen while the application is busy. A build without one counts as having shown and hidden it.</summary>
sealed class ActivityWindow
{
    static IActivityWindow? Found => Core.GetService<IUIService>()?.GetWindow<IActivityWindow>();

    public void Show(bool withTransition, Action succeeded, Action failed)
    {
        // The pattern fails for a missing window and for one already visible; both report success
        // at once, before Show returns.
        if (Found is not { IsVisible: false } window)
        {
            Log.Info("Activity cannot show ActivityWindow. Reporting successful show anyways.");
            succeeded();
            return;
        }
        Log.Info("Activity show ActivityWindow");
        if (withTransition)
            window.Show(succeeded, failed);
        else
            window.ShowWithoutTransition(succeeded, failed);
    }

    public void Hide(bool withTransition, Action succeeded, Action failed)
    {
        // Only a missing window is skipped here; one that isn't visible still gets the request and
        // decides the outcome.
        if (Found is not { } window)
        {
            Log.Info("Activity cannot hide ActivityWindow. Reporting successful hide anyways.");
            succeeded();
            return;
        }
        Log.Info("Activity hide ActivityWindow");
        if (withTransition)
            window.Hide(succeeded, failed);
        else
            window.HideWithoutTransition(succeeded, failed);
    }

    /// <summary>
    /// Without callbacks, since the mode itself goes on while its state is away.
    /// </summary>
    public void ShowAgain() => Found?.ShowWithoutTransition();
    public void HideForNow() => Found?.HideWithoutTransition();
}
