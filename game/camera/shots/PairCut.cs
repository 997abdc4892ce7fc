using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>Two who have won together, posed: both are whole in the picture and look at us, in a wide window as in a tall one.</summary>
public sealed class PairCut : Cut
{
    /// <summary>Metres from them where the window is wide, and where it is no wider than the canvas.</summary>
    public float distance = 3.3f, distanceInNarrow = 4.5f;

    /// <summary>Degrees of the rig's tilt, and from one end of its sway to the other; metres up to their middle.</summary>
    public float tilt = -83, sway = 14, middle = 0.95f;

    /// <summary>So many times further away at first, and the real seconds in which it comes near.</summary>
    const float FarAtFirst = 1.35f, ComingNear = 0.7f;

    /// <summary>Radians a real second of the sway.</summary>
    const float SwayRate = 0.7f;

    /// <summary>
    /// Between the result's title and its panel: metres away for each metre of their height, and at least; by how much of that height the
    /// picture's middle is over the ground; and the share of the way there that it goes in a real second.
    /// </summary>
    const float AwayPerMetre = 2.6f, LeastAway = 3.6f, MiddleAboveResult = 0.1f, GoesBack = 10;

    Transform? pair;
    double start;
    float narrow, up, height;

    public void Begin(Transform scene)
    {
        (IsOn, pair, start, narrow, up, height) = (true, scene, Clock.RealTime, distanceInNarrow, middle, 0);
        Rig.LookFromNear();
        Rig.CutSight();
        Rig.IsLightDue = true;
    }

    public override bool Frame()
    {
        if (!EngineObject.Alive(pair))
        {
            End();   // then the win is shown as for a single winner
            return false;
        }
        Rig.win.KeepTime();
        float since = Clock.RealSince(start);
        if (GameRun.Now.IsOver && !Canvas.HasRoomBeside)
            RiseAboveResult();
        float away = (Canvas.HasRoomBeside ? distance : narrow) * Ease.Smooth(FarAtFirst, 1, since / ComingNear);
        var turn = new Vector3(tilt, pair.Euler.Y + sway / 2 * MathF.Sin(since * SwayRate), 0);
        Rig.Show(pair.Position + new Vector3(0, up, 0), turn, away * Vector3.UnitY);
        return true;
    }

    /// <summary>As large as there is room, whether they stand on each other or float.</summary>
    void RiseAboveResult()
    {
        if (height == 0)
            foreach (var part in pair!.Object.AllInChildren<MeshRenderer>())
                height = MathF.Max(height, part.Bounds.Max.Y - pair.Position.Y);
        float share = MathF.Min(GoesBack * Clock.UnscaledDelta, 1);
        narrow = Ease.Mix(narrow, MathF.Max(height * AwayPerMetre, LeastAway), share);
        up = Ease.Mix(up, height * MiddleAboveResult, share);
    }
}
