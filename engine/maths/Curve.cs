using System.Runtime.InteropServices;

namespace Tumble.Maths;

/// <summary>A point of a curve: value at a time, and the slope with which the curve comes in and goes out.</summary>
public record struct Key(float Time, float Value, float In = 0, float Out = 0);

/// <summary>What a curve does outside its keys.</summary>
public enum Wrap { Hold, Repeat, PingPong }

/// <summary>A line through keys, drawn by the author: soft between two keys as their slopes say, held before the first and after the last.</summary>
public sealed class Curve
{
    readonly List<Key> keys = [];

    public Wrap before = Wrap.Hold, after = Wrap.Hold;

    public Curve() { }
    public Curve(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            Add(key);
    }

    public IReadOnlyList<Key> Keys => keys;
    public float Start => keys.Count == 0 ? 0 : keys[0].Time;
    public float End => keys.Count == 0 ? 0 : keys[^1].Time;

    public static Curve Constant(float value) => new(new Key(0, value), new Key(1, value));

    public static Curve Linear(float t0 = 0, float v0 = 0, float t1 = 1, float v1 = 1)
    {
        float slope = t1 == t0 ? 0 : (v1 - v0) / (t1 - t0);
        return new(new Key(t0, v0, slope, slope), new Key(t1, v1, slope, slope));
    }

    public static Curve EaseInOut(float t0 = 0, float v0 = 0, float t1 = 1, float v1 = 1) => new(new Key(t0, v0), new Key(t1, v1));

    /// <summary>Straight lines through points (time, value).</summary>
    public static Curve Through(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var curve = new Curve();
        for (int i = 0; i < points.Length; i++)
            curve.Add(new Key(points[i].Time, points[i].Value,
                i == 0 ? 0 : Slope(points[i - 1], points[i]),
                i == points.Length - 1 ? 0 : Slope(points[i], points[i + 1])));
        return curve;

        static float Slope((float Time, float Value) a, (float Time, float Value) b) =>
            a.Time == b.Time ? 0 : (b.Value - a.Value) / (b.Time - a.Time);
    }

    /// <summary>Puts a key where its time belongs and tells its place; one of the same time is replaced.</summary>
    public int Add(Key key)
    {
        int at = 0;
        while (at < keys.Count && keys[at].Time < key.Time)
            at++;
        if (at < keys.Count && keys[at].Time == key.Time)
            keys[at] = key;
        else
            keys.Insert(at, key);
        return at;
    }

    public void Set(int index, Key key)
    {
        keys.RemoveAt(index);
        Add(key);
    }

    public void Clear() => keys.Clear();

    public Curve Copy() => new(CollectionsMarshal.AsSpan(keys)) { before = before, after = after };

    /// <summary>Lets the curve pass the key without a bend: its slope becomes the mean of the slopes to both neighbours.</summary>
    public void Smooth(int index)
    {
        var key = keys[index];
        float left = index > 0 ? Slope(keys[index - 1], key) : float.NaN;
        float right = index < keys.Count - 1 ? Slope(key, keys[index + 1]) : float.NaN;
        float slope = float.IsNaN(left) ? (float.IsNaN(right) ? 0 : right) : float.IsNaN(right) ? left : (left + right) / 2;
        keys[index] = key with { In = slope, Out = slope };

        static float Slope(Key a, Key b) => (b.Value - a.Value) / (b.Time - a.Time);
    }

    public float At(float time)
    {
        var span = CollectionsMarshal.AsSpan(keys);
        if (span.Length == 0)
            return 0;
        if (span.Length == 1)
            return span[0].Value;
        float start = span[0].Time, end = span[^1].Time;
        if (time < start)
            time = Wrapped(time, start, end, before);
        else if (time > end)
            time = Wrapped(time, start, end, after);
        if (time <= start)
            return span[0].Value;
        if (time >= end)
            return span[^1].Value;

        int low = 0, high = span.Length - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (span[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        return Between(span[low], span[high], time);
    }

    static float Wrapped(float time, float start, float end, Wrap wrap) => wrap switch
    {
        Wrap.Repeat => start + Ease.Repeat(time - start, end - start),
        Wrap.PingPong => start + Ease.PingPong(time - start, end - start),
        _ => time,
    };

    static float Between(Key a, Key b, float time)
    {
        float length = b.Time - a.Time;
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In))
            return a.Value;   // an endless slope marks a step
        float t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.Out
             + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.In;
    }
}
