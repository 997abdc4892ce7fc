using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>Changes a picture or a text's colour with the extreme mode.</summary>
public sealed class ExtremeModeObject : Component
{
    public bool swapSprite;
    public Picture? extremeOnSprite, extremeOffSprite;

    /// <summary>The image; if none is named, the one on this object.</summary>
    public Image? myImage;

    public bool swapTextColor;
    public Colour extremeOnColor = Colour.White, extremeOffColor = Colour.White;
    public UiText? myText;

    protected override void OnCreated()
    {
        myImage ??= Get<Image>();
        myText ??= Get<UiText>();
        ExtremeModeController.OnModeChange += Apply;
    }

    protected override void OnEnabled() => Apply();
    protected override void OnDestroyed() => ExtremeModeController.OnModeChange -= Apply;

    void Apply()
    {
        bool extreme = ExtremeModeController.IsExtreme;
        if (swapSprite && Alive(myImage))
            myImage.picture = extreme ? extremeOnSprite : extremeOffSprite;
        if (swapTextColor && Alive(myText))
            myText.colour = extreme ? extremeOnColor : extremeOffColor;
    }
}
