using Tumble.Maths;

namespace Tumble.Animation;

/// <summary>A component whose colour clips can change.</summary>
public interface IColoured
{
    Colour Colour { get; set; }
}
