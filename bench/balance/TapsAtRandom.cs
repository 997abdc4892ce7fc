/*
 * Draws both its rhythm and its purchases from one seeded generator, so an extra draw in either
 * shifts all that follow.
 */
using Hurtle.Screens;

namespace Hurtle.Bench;

/// <summary>Taps and holds at random, and buys whatever he hits.</summary>
public sealed class TapsAtRandom(int seed) : PlayStyle
{
    readonly Random chance = new(seed);
    float nextChange;
    bool holds = true;

    public override bool Holds()
    {
        if (Clock.Real < nextChange)
            return holds;
        holds = !holds;
        // A hold lasts 0.3 to 2.3 s, a pause less than 0.6 s.
        nextChange = Clock.Real + (holds ? 0.3f + 2 * chance.NextSingle() : 0.6f * chance.NextSingle());
        return holds;
    }

    public override UpgradeButton? Choose(List<UpgradeButton> offers) => offers[chance.Next(offers.Count)];
}
