namespace Tumble.Audio;

/// <summary>
/// A number that goes to a new value in a straight line instead of a jump that would be heard as a click. It takes a game frame, so
/// that what the game sets anew in every frame moves in one line.
/// </summary>
struct Ramp(float start)
{
    public const int Frame = Mixer.Rate / 60;

    float goal = start, slope;
    int samplesLeft;

    public float Value { get; private set; } = start;

    /// <param name="samples">The way there, if it is another goal than before.</param>
    public void Aim(float newGoal, int samples = Frame)
    {
        if (newGoal == goal)
            return;
        goal = newGoal;
        slope = (goal - Value) / samples;
        samplesLeft = samples;
    }

    public float Advance(int samples)
    {
        samplesLeft = Math.Max(0, samplesLeft - samples);
        return Value = samplesLeft == 0 ? goal : Value + slope * samples;
    }
}
