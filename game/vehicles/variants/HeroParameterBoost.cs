namespace Hurtle.Vehicles;

/// <summary>On a hero who flies by himself: how he differs from the others.</summary>
public sealed class HeroParameterBoost : Component
{
    public float flyingForceYMul = 1, flyingForceZMul = 1;

    /// <summary>How fast he may fall less: his limit is divided by it.</summary>
    public float maxUpYvelocityMul = 1;
}
