namespace Tumble.Physics;

/// <summary>What is solved at once: a whole physics step, or in slow motion one of its pieces.</summary>
/// <param name="Seconds">Its length in game time.</param>
/// <param name="Substeps">How often the solver runs in it.</param>
/// <param name="SubstepsLeft">The same from here to the end of the physics step.</param>
readonly record struct Step(float Seconds, int Substeps, int SubstepsLeft)
{
    /// <summary>
    /// How often the solver runs in a physics step. The runs' length together is always the same, whether the step is solved whole or in pieces.
    /// </summary>
    public const int SubstepsInAll = 8;

    public static Step Of(float seconds, int piece, int pieces)
    {
        int substeps = SubstepsInAll / pieces;
        return new Step(seconds, substeps, SubstepsInAll - piece * substeps);
    }

    public float Substep => Seconds / Substeps;

    /// <summary>How much of what is still to come in the physics step comes now.</summary>
    public float Share => (float)Substeps / SubstepsLeft;

    public bool IsLast => Substeps == SubstepsLeft;
}
