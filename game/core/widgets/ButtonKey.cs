using Tumble.Input;
using Button = Tumble.UI.Button;
using Key = Tumble.Input.Key;

namespace Hurtle;

/// <summary>Lets a key of the keyboard press its button, also while that can't be pressed otherwise.</summary>
public sealed class ButtonKey : Component
{
    /// <summary>The key works only in debug mode.</summary>
    public bool useOnlyInEditor = true;
    public Key key;

    protected override void OnFrame()
    {
        if (key != Key.None && Controls.Pressed(key) && (!useOnlyInEditor || DebugController.IsDebugEnabled))
            Get<Button>()?.clicked.Invoke();
    }
}
