/*
 * Turns a touch on a screen key, or the matching key of the keyboard, into the same static
 * KeyboardHandler events. On creation each key adds itself to the scene's KeyboardHandler, which
 * calls Listen in each frame; touches come through the pointer methods instead.
 */
using Tumble.Input;
using Tumble.UI;
using Key = Tumble.Input.Key;

namespace Hurtle;

/// <summary>A key on the screen: a touch, or the same key of the keyboard.</summary>
public sealed class KeyInputHandler : Component, IPointerDown, IPointerUp
{
    public Key keyCode;

    /// <summary>The key's picture is tinted while it is pressed.</summary>
    public bool useColor = true;
    public Colour clickedColor = new(0.5f, 0.5f, 0.5f, 1);

    Graphic? image;
    Colour normalColor;

    protected override void OnCreated()
    {
        // A null image turns the tinting in Press and Release into nothing.
        image = useColor ? Get<Graphic>() : null;
        normalColor = image?.colour ?? default;
        KeyboardHandler.Instance?.AddKey(this);
    }

    public void SetKeyCode(Key key) => keyCode = key;

    internal void Listen()
    {
        if (keyCode == Key.None)
            return;
        // At most one event a frame: the frame of the press sends down, and held starts with the
        // next.
        if (Controls.Pressed(keyCode))
            Press();
        else if (Controls.Held(keyCode))
            OnPointerHeld();
        else if (Controls.Released(keyCode))
            Release();
    }

    public void OnPointerDown(PointerEvent e) => Press();
    public void OnPointerUp(PointerEvent e) => Release();
    public void OnPointerHeld() => KeyboardHandler.OnHeldKeyCodeEvent(keyCode);

    void Press()
    {
        image?.colour = clickedColor;
        KeyboardHandler.OnDownKeyCodeEvent(keyCode);
    }

    void Release()
    {
        image?.colour = normalColor;
        KeyboardHandler.OnUpKeyCodeEvent(keyCode);
    }
}
