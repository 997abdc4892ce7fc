using Hurtle.Services;
using Tumble.Input;
using Button = Tumble.UI.Button;
using Key = Tumble.Input.Key;

namespace Hurtle;

/// <summary>
/// Lets the back key press its button while its screen is the topmost. After a screen opened, and after each click, the key rests for
/// half a second.
/// </summary>
public sealed class BackButtonHandler : Component
{
    const float Rest = 0.5f;

    static readonly List<BackButtonHandler> buttons = new(50);
    static float allowTimeClick;

    /// <summary>The key does nothing while this is set: for a screen that must not be left.</summary>
    public static bool IsWaitingScreen { get; set; }

    /// <summary>A click gives up the back key, until the key's screen comes again.</summary>
    public bool unsubscribeOnClick = true;

    /// <summary>Keys whose place this one takes when none of them can be pressed.</summary>
    public List<BackButtonHandler> itsAlternativeFor = [];

    Button? button;
    BoardAnim? board;
    bool canClick;

    bool ItsAlternative => itsAlternativeFor.Count > 0;
    bool IsPressable => canClick && Alive(button) && button.IsInteractable && Object.ActiveInTree;
    bool MayHear => PageLayer.IsOpen ? PageLayer.Holds(this) : !IsWaitingScreen;
    static BackButtonHandler? Top => buttons.Count > 0 ? buttons[^1] : null;

    protected override void OnEnabled() => Register();

    protected override void OnDisabled() => Unregister();

    protected override void OnDestroyed()
    {
        buttons.Remove(this);
        board.OrNull()?.ShowEvent.Remove(Register);
    }

    void Register()
    {
        if (button is null && Get<Button>() is { } own)
        {
            button = own;
            button.clicked.Add(OnClick);
            board = Object.InParents<BoardAnim>();
            board?.ShowEvent.Add(Register);
        }
        if (canClick)
            return;
        buttons.Remove(this);
        canClick = true;
        LetRest();
        if (!ItsAlternative)
            buttons.Add(this);
    }

    void Unregister()
    {
        canClick = false;
        buttons.Remove(this);
    }

    /// <summary>Also for whoever has a use of his own for the next press.</summary>
    public static void LetRest() => allowTimeClick = Clock.Real + Rest;

    void OnClick()
    {
        LetRest();
        if (unsubscribeOnClick)
            Unregister();
    }

    protected override void OnFrame()
    {
        if (MayHear && Controls.Pressed(Key.Escape) && Clock.Real >= allowTimeClick && MayClick())
            button!.Click();
    }

    bool MayClick()
    {
        while (Top is { } top && !(Alive(top) && top.Object.ActiveInTree))
            buttons.RemoveAt(buttons.Count - 1);
        if (!IsPressable)
            return false;
        if (!ItsAlternative)
            return Top is null || ReferenceEquals(Top, this) || PageLayer.IsOpen;   // then only the page's own key got here
        foreach (var main in itsAlternativeFor)
            if (main.ClaimsKey())
                return false;
        return true;
    }

    bool ClaimsKey() => Top is { } top && !ReferenceEquals(top, this) || IsPressable;

    internal static void Reset()
    {
        buttons.Clear();
        allowTimeClick = 0;
        IsWaitingScreen = false;
    }
}
