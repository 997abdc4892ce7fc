using Tumble.Storage;

namespace Hurtle;

/// <summary>Whose turn it is among several: the next one behind the last that fits, also after another start of the game.</summary>
static class Rota
{
    /// <param name="key">The preference that keeps the last one.</param>
    /// <returns>Null if none fits.</returns>
    public static T? Next<T>(string key, IReadOnlyList<T> of, Predicate<T> fits) where T : class
    {
        int last = Prefs.GetInt(key, -1);
        for (int i = 1; i <= of.Count; i++)
        {
            int next = (last + i) % of.Count;
            if (!fits(of[next]))
                continue;
            Prefs.SetInt(key, next);
            return of[next];
        }
        return null;
    }
}
