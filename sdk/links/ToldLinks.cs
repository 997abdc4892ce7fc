/*
 * Writes each page or game asked for to the run's report and answers true, so callers count it as
 * opened.
 */
using Tumble.Time;

namespace Talvori.Links;

/// <summary>Tells the run's report what would open.</summary>
sealed class ToldLinks : ILinkOpener
{
    public bool OpenPage(Uri address) => Tell("page", address.AbsoluteUri);
    public bool OpenGame(string name) => Tell("game", name);

    static bool Tell(string kind, string what)
    {
        Report.Write("WouldOpen", (kind, what));
        return true;
    }
}
