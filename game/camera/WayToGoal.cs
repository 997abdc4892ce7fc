using Hurtle.Levels;

namespace Hurtle.Cameras;

/// <summary>The way from the jump to the end of the level.</summary>
sealed class WayToGoal
{
    Vector3? jump;

    /// <summary>The goal, or else the finish line; null in a level that has neither.</summary>
    public Vector3? End { get; private set; }

    /// <summary>From the share of the way that is done to the width of the view, in levels that say so.</summary>
    public Curve? Views { get; private set; }

    public void FindEnd()
    {
        Views = LevelSelectController.Instance is { UseCameraFovTargetCurve: true } levels ? levels.CameraFovTargetCurve : null;
        End = Find.First<IGoal>()?.EndPos ?? Find.First<FinishTrigger>()?.Transform.Position;
    }

    /// <summary>The first jump counts; until then the way begins at 0.</summary>
    public void JumpAt(Vector3 place) => jump ??= place;

    /// <summary>The share of the way that is done, below 0 before the jump and over 1 past the end.</summary>
    public float ShareDone(Vector3 player)
    {
        float from = jump?.Z ?? 0, way = (End?.Z ?? 0) - from;
        return MathF.Abs(way) < 0.001f ? 0 : (player.Z - from) / way;
    }
}
