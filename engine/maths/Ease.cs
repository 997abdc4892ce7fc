using System.Numerics;

namespace Tumble.Maths;

/// <summary>Ways from one value to another. Mixes hold their factor between 0 and 1; <c>Lerp</c> of the values' own types doesn't.</summary>
public static class Ease
{
    public static float Mix(float a, float b, float k) => a + (b - a) * Math.Clamp(k, 0, 1);
    public static Vector2 Mix(Vector2 a, Vector2 b, float k) => Vector2.Lerp(a, b, Math.Clamp(k, 0, 1));
    public static Vector3 Mix(Vector3 a, Vector3 b, float k) => Vector3.Lerp(a, b, Math.Clamp(k, 0, 1));

    /// <summary>Straight mix of two turns, made whole again: cheaper than <see cref="Slerp"/> and faster in the middle.</summary>
    public static Quaternion Mix(Quaternion a, Quaternion b, float k) => Quaternion.Lerp(a, b, Math.Clamp(k, 0, 1));

    public static Quaternion Slerp(Quaternion a, Quaternion b, float k) => Quaternion.Slerp(a, b, Math.Clamp(k, 0, 1));

    /// <summary>Where the value lies between the two, 0 to 1; 0 if they are equal.</summary>
    public static float Where(float a, float b, float value) => a == b ? 0 : Math.Clamp((value - a) / (b - a), 0, 1);

    /// <summary>From one number to the other with a soft start and a soft end.</summary>
    public static float Smooth(float a, float b, float k)
    {
        k = Math.Clamp(k, 0, 1);
        return a + (b - a) * k * k * (3 - 2 * k);
    }

    /// <summary>Goes to the goal by at most <paramref name="step"/>.</summary>
    public static float Towards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    /// <summary>Runs 0 to <paramref name="length"/> and begins again.</summary>
    public static float Repeat(float t, float length) => Math.Clamp(t - MathF.Floor(t / length) * length, 0, length);

    /// <summary><see cref="Repeat(float, float)"/> for times that grow for days.</summary>
    public static float Repeat(double t, float length) => Math.Clamp((float)(t - Math.Floor(t / length) * length), 0, length);

    /// <summary>Runs 0 to <paramref name="length"/> and back.</summary>
    public static float PingPong(float t, float length) => length - MathF.Abs(Repeat(t, length * 2) - length);

    /// <summary>Fast, then slow.</summary>
    public static float Out(float k) => 1 - (1 - k) * (1 - k) * (1 - k);

    /// <summary>Slow, then fast.</summary>
    public static float In(float k) => k * k * k;
}
