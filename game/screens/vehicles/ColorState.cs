using Tumble.UI;

namespace UI.CarSelect;

/// <summary>Colours of a few graphics for an open and a locked vehicle; special ones may have their own.</summary>
public sealed class ColorState
{
    static readonly Colour dull = new(0.75f, 0.75f, 0.75f);

    public Colour normalColor = Colour.White, lockedColor = dull;
    public bool useSpecialColors;
    public Colour specialNormalColor = Colour.White, specialLockedColor = dull;
    public List<Graphic> images = [];

    public void SetColor(bool state, bool isSpecial)
    {
        var colour = useSpecialColors && isSpecial ? state ? specialNormalColor : specialLockedColor : state ? normalColor : lockedColor;
        foreach (var image in images)
            image.colour = colour;
    }
}
