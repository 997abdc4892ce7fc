using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>Two who have won together, posed: both are whole in the picture and look at us, in a wide window as in a tall one.</summary>
public sealed class PairCut : Cut
{
    /// <summary>Metres from them where the window is wide, and where it is no wider than the canvas: usually, and between the result's title and its panel.</summary>
    public float distance = 3.3f, distanceInNarrow = 4.5f, distanceAboveResult = 5.8f;

    /// <summary>Degrees of the rig's tilt, and from one end of its sway to the other; metres up to their middle.</summary>
    public float tilt = -83, sway = 14, middle = 0.95f;

    /// <summary>So many times further away at first, and the real seconds in which it comes near.</summary>
    const float FarAtFirst = 1.35f, ComingNear = 0.7f;

    /// <summary>Radians a real second of the sway.</summary>
    const float SwayRate = 0.7f;

    /// <summary>The share of the way back that it makes in a real second as the result comes.</summary>
    const float GoesBack = 5;

    Transform? pair;
    double start;
    float narrow;

    public override bool IsOn => pair is not null;

    public void Begin(Transform scene)
    {
        (pair, start, narrow) = (scene, Clock.RealTime, distanceInNarrow);
        Rig.LookFromNear();
        Rig.CutSight();
    }

    /// <returns>False without them: then the win is shown as for a single winner.</returns>
    public override bool Frame()
    {
        if (!EngineObject.Alive(pair))
            return false;
        Rig.win.KeepTime();
        float since = Clock.RealSince(start);
        narrow = Ease.Mix(narrow, GameRun.Now.IsOver ? distanceAboveResult : distanceInNarrow, GoesBack * Clock.UnscaledDelta);
        float away = (Canvas.HasRoomBeside ? distance : narrow) * Ease.Smooth(FarAtFirst, 1, since / ComingNear);
        var turn = new Vector3(tilt, pair.Euler.Y + sway / 2 * MathF.Sin(since * SwayRate), 0);
        Rig.Show(pair.Position + new Vector3(0, middle, 0), turn, away * Vector3.UnitY);
        return true;
    }
}
