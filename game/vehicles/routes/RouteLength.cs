namespace Hurtle.Vehicles;

/// <summary>Says how long the level's route is: in what share of it a run got.</summary>
public sealed class RouteLength : Component
{
    static readonly PerRun<float> metres = new(0);

    /// <summary>Metres; of the last route that said so.</summary>
    public static float length { get => metres.Value; private set => metres.Value = value; }

    protected override void OnFirstFrame()
    {
        if (Get<RacePath>()?.spline is { } road)
            length = road.length;
    }
}
