namespace Hurtle.Levels;

/// <summary>Slides from one side to the other: to its mirror image across the middle.</summary>
public sealed class MoveObject2D : Component
{
    /// <summary>How fast it moves, in m/s.</summary>
    public float speed;

    Vector3 currentPos, targetPos;

    protected override void OnFirstFrame()
    {
        currentPos = Transform.Position;
        targetPos = currentPos.WithX(-currentPos.X);
    }

    protected override void OnFrame() => Transform.Position = currentPos = Vectors.Towards(currentPos, targetPos, Clock.Delta * speed);
}
