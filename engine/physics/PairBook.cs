namespace Tumble.Physics;

/// <summary>A collider, as the book of those that meet sees it.</summary>
interface IMeeting
{
    /// <summary>False once it was switched off or destroyed.</summary>
    bool IsOn { get; }
}

/// <summary>Two that meet.</summary>
abstract class Pair<TPart> where TPart : class, IMeeting
{
    /// <summary>The first of their colliders that were found together in the last step.</summary>
    public TPart A { get; set; } = null!;
    public TPart B { get; set; } = null!;

    public ulong Key { get; set; }
    public int SeenAt { get; set; }

    /// <summary>Whether somebody has heard that they met.</summary>
    public bool IsKnown { get; set; }
}

enum News { Began, Goes, Ended }

/// <summary>The pairs that meet at present, in the order in which they began to, and what there is to tell of them after a step.</summary>
sealed class PairBook<T, TPart> where T : Pair<TPart>, new() where TPart : class, IMeeting
{
    readonly Dictionary<ulong, T> byKey = [];
    readonly List<T> open = [];
    readonly Stack<T> spare = new();
    readonly List<(T Pair, News News)> news = [];

    /// <summary>Notes that two are together in this step. Their numbers say who counts as one; the smaller is A.</summary>
    /// <returns>The pair, and whether it was seen in this step for the first time.</returns>
    public (T Pair, bool IsFirst) See(TPart a, int numberOfA, TPart b, int numberOfB, int step)
    {
        if (numberOfA > numberOfB)
            (a, numberOfA, b, numberOfB) = (b, numberOfB, a, numberOfA);
        ulong key = (ulong)(uint)numberOfA << 32 | (uint)numberOfB;
        if (!byKey.TryGetValue(key, out var pair))
        {
            pair = spare.Count > 0 ? spare.Pop() : new T();
            pair.Key = key;
            pair.IsKnown = false;
            byKey[key] = pair;
            open.Add(pair);
        }
        else if (pair.SeenAt == step)
        {
            return (pair, false);
        }
        (pair.A, pair.B, pair.SeenAt) = (a, b, step);
        return (pair, true);
    }

    /// <summary>Works out what began, goes on and ended, and tells it. The listeners may change everything.</summary>
    /// <param name="tellGoing">False for the pieces of a step but the last: "stays" comes once a step.</param>
    /// <param name="tell">Tells A of B; or, when turned, B of A.</param>
    public void Tell(int step, bool tellGoing, Func<T, int, bool> isStillOn, Action<T, bool, News> tell)
    {
        int kept = 0;
        for (int i = 0; i < open.Count; i++)
        {
            var pair = open[i];
            if (pair.SeenAt != step && !isStillOn(pair, step))
            {
                byKey.Remove(pair.Key);
                news.Add((pair, News.Ended));
                continue;
            }
            open[kept++] = pair;
            if (!pair.IsKnown)
                news.Add((pair, News.Began));
            else if (tellGoing)
                news.Add((pair, News.Goes));
        }
        open.RemoveRange(kept, open.Count - kept);
        foreach (var (pair, what) in news)
        {
            bool wasKnown = pair.IsKnown;
            for (int side = 0; side < 2; side++)
            {
                // Who was told before may have destroyed or switched off one of the two.
                if (what == News.Ended ? !wasKnown : !pair.A.IsOn || !pair.B.IsOn)
                    break;
                pair.IsKnown = true;
                tell(pair, side == 1, what);
            }
            if (what == News.Ended)
                spare.Push(pair);
        }
        news.Clear();
    }

    public void Clear()
    {
        byKey.Clear();
        open.Clear();
        news.Clear();
        spare.Clear();   // they hold on to the scene that they come from
    }
}
