using Tumble.UI;

namespace Hurtle;

/// <summary>Gives a text or picture one colour while it is active and another while it isn't.</summary>
public sealed class UIColorChanger : Component
{
    /// <summary>Active, inactive, and any others that are asked for by number.</summary>
    public List<Colour> newColors = [Colour.White];

    Graphic? graphic;
    Colour usual;

    public void Init()
    {
        if (graphic is not null)
            return;
        graphic = Get<UiText>() ?? Get<Graphic>();
        usual = graphic?.colour ?? Colour.White;
        if (newColors.Count == 0)
            newColors.Add(Colour.White);
    }

    public void SetState(bool state) => SetNewColor(state ? 0 : 1);
    public void Active() => SetNewColor(0);
    public void Disable() => SetNewColor(1);
    public void SetNewColor() => SetNewColor(0);

    public void SetNewColor(int index)
    {
        Init();
        Set(newColors[Math.Clamp(index, 0, newColors.Count - 1)]);
    }

    public void RevertDefColor()
    {
        Init();
        Set(usual);
    }

    void Set(Colour colour)
    {
        if (Alive(graphic))
            graphic.colour = colour;
    }
}
