using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>How a form looks on keys and in the list.</summary>
public sealed class CarTypeParams
{
    public string editorName = "";
    public CarTypeEnum carType;
    public Picture? sprite;

    /// <summary>The colour behind the form's picture: that of the terrain on which it is at home.</summary>
    public Colour tint = Colour.White;

    /// <summary>The key of the text with the form's name.</summary>
    public string displayNameKey = "";

    /// <summary>The player can use it; all can be used from the start.</summary>
    public bool isUnlocked { get; internal set; }
}
