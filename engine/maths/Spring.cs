/*
 * Steps a number or a vector towards its target by a closed formula, keeping no state but the
 * velocity, which must be passed back unchanged on the next call. Each step caps the distance,
 * damps position and velocity by the same decay, and stops dead at the target if it would pass it.
 */
using System.Numerics;

namespace Tumble.Maths;

/// <summary>A critically damped spring: reaches a moving goal without a jerk and without swinging over. The caller keeps the velocity.</summary>
public static class Spring
{
    /// <param name="smoothTime">About how many seconds behind the goal.</param>
    public static float Damp(float current, float target, ref float velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0)
            return current;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime;
        float decay = Decay(omega * delta);
        float reach = maxSpeed * smoothTime;
        // Capping the distance caps the speed; with the default maxSpeed the reach is infinite and
        // nothing is cut.
        float change = Math.Clamp(current - target, -reach, reach);
        float goal = current - change;
        float pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        float next = goal + (change + pull) * decay;
        // From 0 to 10, a step landing on 10.2 makes both tests true and ends at 10; 9.8 is
        // returned.
        if (target - current > 0 != next > target)
            return next;
        velocity = 0;
        return target;
    }

    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0)
            return current;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime;
        float decay = Decay(omega * delta);
        var change = current - target;
        float reach = maxSpeed * smoothTime, length = change.Length();
        if (length > reach)
            change *= reach / length;
        var goal = current - change;
        var pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        var next = goal + (change + pull) * decay;
        if (Vector3.Dot(target - current, next - target) <= 0)
            return next;
        velocity = Vector3.Zero;
        return target;
    }

    /// <summary>
    /// Stands in for e^-x: 1 at 0, about 0.368 at 1, and never negative for long steps.
    /// </summary>
    static float Decay(float x) => 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
}
