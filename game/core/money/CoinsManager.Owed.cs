namespace Hurtle;

/// <summary>
/// A run is the player's from the moment on in which it is decided: whatever becomes of its page or of the program, the next load of "Main" pays
/// what it is worth, and has what it has opened, and its record.
/// </summary>
public sealed partial class CoinsManager
{
    IRunPage? runPage;
    bool isPageKnown;
    (long Coins, Opening Opens, int Metres)? noted;

    /// <summary>Coins of a run that is decided, but not paid yet. A full wallet is more than a number on the disk holds, so that keeps its bits.</summary>
    public static long Owed { get => unchecked((uint)Prefs.GetInt(Key + "Owed")); private set => Prefs.SetInt(Key + "Owed", unchecked((int)value)); }

    /// <summary>Metres of the last run that was decided. The record itself is left to its page, which compares them.</summary>
    public static int OwedMetres { get => Prefs.GetInt(MetresKey); private set => Prefs.SetInt(MetresKey, value); }

    static string MetresKey => ExtremeModeController.KeyOf("metresOwed");

    protected override void OnLateFrame() => NoteRun();

    internal void NoteRun()
    {
        if (GameRun.Now is not { IsDecided: true, IsPaid: false })
            return;
        if (!isPageKnown)
            runPage = Find.All<IRunPage>(inactiveToo: true).Find(static page => page.Board == GameManager.ResultBoard);
        isPageKnown = true;
        if (runPage is null)
            return;
        var now = (runPage.Worth, runPage.Opens, runPage.Metres);
        if (now == noted)
            return;
        noted = now;
        (Owed, LevelSelectController.Owed, OwedMetres) = now;
    }

    /// <summary>The run's page pays it now, by whichever key.</summary>
    public static void Settle()
    {
        Instance?.NoteRun();   // what it has opened, if the key was pressed in the frame in which the page came
        GameRun.Now.IsPaid = true;
        Owed = 0;
    }
}
