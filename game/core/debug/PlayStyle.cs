using Hurtle.Screens;

namespace Hurtle;

/// <summary>
/// How a simulated player plays: his thumb during a run, and his choices between runs. This one is an ordinary player: he holds the screen
/// all the time, buys what is cheapest, and stops the result's needle at what it pays on the whole.
/// </summary>
public class PlayStyle
{
    /// <summary>Whether he starts the run now, if he can.</summary>
    public virtual bool StartsRun() => true;

    /// <summary>Whether his thumb is on the screen. Asked in each frame of a run.</summary>
    public virtual bool Holds() => true;

    /// <summary>What he buys next of the upgrades that he can pay; null if he saves his coins.</summary>
    public virtual UpgradeButton? Choose(List<UpgradeButton> offers) => offers.MinBy(o => o.price);

    /// <summary>Videos that he has the patience for between two runs. Who has any takes all that menus offer: the wheel and the box too, and the coins store.</summary>
    public virtual int Patience => 0;

    /// <summary>Whether he takes that factor on his coins, or waits for another.</summary>
    public virtual bool StopsNeedleAt(int factor) => factor == 4;
}
