using Hurtle.Cameras;

namespace Hurtle.Bench;

/// <summary>Looks at one picture after the other for something that a player takes for a fault.</summary>
interface IGlitchWatch
{
    /// <param name="sight">Null while there is nothing to judge.</param>
    void Look(in Sight? sight, GlitchList found);
}

/// <summary>What was found in a run of the program, each with its run, its level and what the camera was at.</summary>
sealed class GlitchList
{
    public readonly record struct Glitch(double At, string What, string Where);

    string level = "";
    int run;

    public List<Glitch> All { get; } = [];

    public string Where => $"run {run}, {level}, {CameraMove.Instance?.Moment?.GetType().Name ?? $"{CameraMove.Instance?.cameraState}"}";

    public void Add(double at, string what, string where) => All.Add(new(at, what, where));

    public void Hear(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what == "LevelLoaded")
            level = $"{values[0].Value}".Split('/')[^1];
        else if (what == "OnGameplayStart")
            run++;
    }
}
