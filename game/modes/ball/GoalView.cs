namespace Hurtle.Modes.Ball;

/// <summary>How a goal is seen: first all of it, as its net gives way, and then the ball from near.</summary>
sealed class GoalView
{
    /// <summary>Metres to the eye: from the goal's middle, on the side on which the ball went in, and then from the ball itself.</summary>
    static readonly Vector3 whole = new(8, 2.5f, -17), near = new(0.8f, 0.35f, -1.75f);

    /// <summary>Real seconds until the second one, and the radians that it circles in each.</summary>
    const float NetSeen = 1.3f, Circling = 0.12f;

    double start;
    Vector3 first;

    public void Show(Transform eye, Vector3 ball, Vector3 goal)
    {
        if (start == 0)
            (start, first) = (Clock.RealTime, whole with { X = MathF.CopySign(whole.X, ball.X - goal.X) });
        float since = Clock.RealSince(start);
        var (at, from) = since < NetSeen ? (goal, first) : (ball, near);
        eye.Position = at + Vector3.Transform(from, Quaternion.CreateFromAxisAngle(Vector3.UnitY, since * Circling));
        eye.Rotation = Angles.Look(at - eye.Position);
    }
}
