namespace Tumble.Physics;

/// <summary>What the vector given to a force call means. The numbers stand in scene files.</summary>
public enum ForceMode
{
    /// <summary>Newton, for the length of the next physics step.</summary>
    Force = 0,

    /// <summary>Newton seconds, at once.</summary>
    Impulse = 1,

    /// <summary>Metres a second (radians a second for a torque), whatever the mass.</summary>
    VelocityChange = 2,

    /// <summary>Metres a second squared for the length of the next physics step, whatever the mass.</summary>
    Acceleration = 5,
}
