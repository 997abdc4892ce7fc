namespace Hurtle.Modes.Ball;

/// <summary>Picks one after another, from any of them on: so none comes again before all others have.</summary>
sealed class InTurn
{
    int? last;

    public T Next<T>(IReadOnlyList<T> of)
    {
        last = ((last ?? Dice.Looks.Whole(0, of.Count)) + 1) % of.Count;
        return of[last.Value];
    }

    public void Reset() => last = null;
}
