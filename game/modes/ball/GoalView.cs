namespace Hurtle.Modes.Ball;

/// <summary>How a goal is seen: first from aside, as the net gives way, and then the ball from near.</summary>
sealed class GoalView
{
    /// <summary>Metres to the eye: from where the ball went in, towards the goal's middle, for there is no post; and then from the ball itself.</summary>
    static readonly Vector3 aside = new(3.6f, 1.8f, -7.5f), near = new(0.8f, 0.35f, -1.75f);

    /// <summary>Real seconds until the second one, and the radians that it circles in each.</summary>
    const float NetSeen = 1.3f, Circling = 0.12f;

    double start;
    Vector3 hit, first;

    public void Show(Transform eye, Vector3 ball, Vector3 goal)
    {
        if (start == 0)
            (start, hit, first) = (Clock.RealTime, ball, aside with { X = MathF.CopySign(aside.X, goal.X - ball.X) });
        float since = Clock.RealSince(start);
        var (at, from) = since < NetSeen ? (hit, first) : (ball, near);
        eye.Position = at + Vector3.Transform(from, Quaternion.CreateFromAxisAngle(Vector3.UnitY, since * Circling));
        eye.Rotation = Angles.Look(at - eye.Position);
    }
}
