using Tumble.UI;

namespace Hurtle.Modes.Ball;

/// <summary>How the kick is seen: the eye swings round to where it sees his face and his boot, and stays until both have left the picture.</summary>
sealed class KickView
{
    /// <summary>Seconds after the kick at which it is behind the ball: in a narrow window the picture is empty sooner.</summary>
    public static float Cuts => Canvas.HasRoomBeside ? 0.5f : 0.36f;

    /// <summary>From the ball, in metres: the eye, and what it looks at.</summary>
    static readonly Vector3 eyeFrom = new(2.5f, 0.95f, -0.1f), looksAt = new(-0.2f, 0.8f, 0.55f);

    /// <summary>The same in a narrow window: further back, and between him and the ball. Else it would look past both.</summary>
    static readonly Vector3 narrowEyeFrom = new(2.9f, 0.95f, -0.1f), between = new(-0.35f, 0.8f, -0.15f);

    /// <summary>Seconds in which it gets there.</summary>
    const float Comes = 0.3f;

    Vector3 ballLay, position;
    Quaternion rotation;
    float since;
    bool isOn;

    /// <summary>Puts the eye back where it would be without this.</summary>
    public void Before(Transform eye)
    {
        if (isOn)
            (eye.Position, eye.Rotation) = (position, rotation);
    }

    public void Show(Transform eye, BallController ball)
    {
        if (since == 0)
            ballLay = ball.Transform.Position;
        since += Clock.Delta;
        isOn = ball.SinceKick < Cuts;
        if (!isOn)
            return;
        (position, rotation) = (eye.Position, eye.Rotation);
        float share = Ease.Smooth(0, 1, since / Comes);
        var (from, to) = Canvas.HasRoomBeside ? (eyeFrom, looksAt) : (narrowEyeFrom, between);
        var at = ballLay + from;
        eye.Position = Ease.Mix(position, at, share);
        eye.Rotation = Ease.Slerp(rotation, Angles.Look(ballLay + to - at), share);
    }
}
