using Tumble.Time;

namespace Tumble.Audio;

/// <summary>
/// Chance for sounds. They don't throw the game's dice: else a run would go another way because it sounds another way. The numbers
/// keep apart from each other, so that nothing is heard twice in a row.
/// </summary>
public static class SoundDice
{
    const double GoldenCut = 0.6180339887498949;

    static int thrown;

    static SoundDice() => Loop.WasReset += static () => thrown = 0;

    /// <summary>From 0 to almost 1.</summary>
    public static float Real() => (float)(++thrown * GoldenCut % 1);

    public static float Real(float from, float to) => float.Lerp(from, to, Real());

    public static bool Chance(float probability) => Real() < probability;
}
