namespace Hurtle.Vehicles;

/// <summary>Marks where another path takes over, and how far along it that is.</summary>
public sealed class PathTrigger : Component
{
    public bool applyNewPath = true;
    public RacePath? racePath;
    public Transform? newProgressTransform;

    /// <inheritdoc cref="CalculateNewProgress"/>
    public float calculatedProgress;

    protected override void OnCreated() => PathPoint.Hide(this);

    /// <summary>The progress on that path at <see cref="newProgressTransform"/>.</summary>
    public void CalculateNewProgress()
    {
        if (Alive(newProgressTransform) && racePath.OrNull()?.spline is { } road)
            calculatedProgress = road.FindProgress(newProgressTransform.Position, 1);
    }
}
