using Tumble.Physics2D;

namespace Hurtle;

/// <summary>What is played in a level that is seen from the side, where bodies move in the plane.</summary>
public interface IPlayedFlat : IPlayed
{
    new Body2D Body { get; }

    /// <summary>Setting it takes along all that belongs to it.</summary>
    new Vector2 Velocity { get; set; }

    /// <summary>One of the wheels touches something.</summary>
    bool Rolls { get; }

    /// <summary>One of several that are thrown in a run: the loss of one isn't the end.</summary>
    bool IsOneOfMany => false;

    /// <summary>From now on nothing moves it.</summary>
    void Stand();
}
