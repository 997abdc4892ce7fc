namespace Hurtle.Vehicles;

/// <summary>On a hero who flies by himself: how he differs from the others.</summary>
public sealed class HeroParameterBoost : Component
{
    public float flyingForceYMul = 1, flyingForceZMul = 1;

    /// <summary>The limit on how fast the hero may fall is divided by this.</summary>
    public float maxUpYvelocityMul = 1;
}
