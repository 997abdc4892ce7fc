using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Gives a text or picture one colour while it is active and another while it isn't.</summary>
public class UIColorChanger : Component
{
    /// <summary>Active, inactive, and any others that are asked for by number.</summary>
    public List<Colour> newColors = [Colour.White];

    UiText? text;
    Graphic? image;
    Colour usual;
    bool isReady;

    protected virtual Graphic? Image => Object.Components.OfType<Graphic>().FirstOrDefault(graphic => graphic is not UiText);

    public void Init()
    {
        if (isReady)
            return;
        isReady = true;
        text = Get<UiText>();
        image = Image;
        usual = (text ?? image)?.colour ?? Colour.White;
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
        if (Alive(text))
            text.colour = colour;
        if (Alive(image))
            image.colour = colour;
    }
}

/// <summary>Changes the colours of texts alone, as <see cref="UIColorChanger"/> does with pictures too.</summary>
public sealed class TextColorChanger : UIColorChanger
{
    protected override Graphic? Image => null;
}
