using Tumble.Objects;

namespace Hurtle;

/// <summary>Owns the life of one run.</summary>
public sealed class GameManager : Component
{
    /// <summary>A run is in progress.</summary>
    public static bool inGameplay { get; set; }
}
