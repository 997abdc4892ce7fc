using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>A box with a message, or a question with two answers, over whatever is on the screen.</summary>
public sealed class QuestionPopup : SceneSingleton<QuestionPopup>
{
    /// <summary>What comes and goes with the box; if none is named, all active ones below this object.</summary>
    public List<GuiRectAnim> guiRectAnims = [];
    public List<GuiImageAnim> guiImageAnims = [];

    public bool useUpperCase;
    public UiText titleText = null!, messageText = null!, okText = null!, cancelText = null!;

    /// <summary>The objects that hold the buttons for yes and no.</summary>
    public SceneObject buttonOkContent = null!, buttonCancelContent = null!;

    Action? OnOkAction, OnCancelAction;
    bool isShowed;

    static readonly PopupMark mark = new();

    /// <summary>A question or message is up.</summary>
    public static bool IsShowed { get => mark.IsUp; private set => mark.IsUp = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (guiRectAnims.Count == 0)
            guiRectAnims = Object.AllInChildren<GuiRectAnim>();
        if (guiImageAnims.Count == 0)
            guiImageAnims = Object.AllInChildren<GuiImageAnim>();
        buttonOkContent.InChildren<Button>(inactiveToo: true)?.clicked.Add(ClickedOk);
        buttonCancelContent.InChildren<Button>(inactiveToo: true)?.clicked.Add(ClickedCancel);
        guiRectAnims.HideImmediately();
        guiImageAnims.HideImmediately();
        Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>A message with one key.</summary>
    public void ShowPopup(string title, string message, string ok) => ShowPopup(title, message, ok, "", null, null);

    /// <summary>Ignored while one is up. Without an action for "cancel" there is no such key.</summary>
    public void ShowPopup(string title, string message, string ok, string cancel, Action? onOk, Action? onCancel)
    {
        if (isShowed)
            return;
        Enabled = false;
        Object.SetActive(true);
        isShowed = IsShowed = true;
        titleText.Text = Cased(title);
        messageText.Text = Cased(message);
        okText.Text = Cased(ok);
        cancelText.Text = Cased(cancel);
        (OnOkAction, OnCancelAction) = (onOk, onCancel);
        buttonCancelContent.SetActive(onCancel is not null);
        buttonOkContent.InChildren<BackButtonHandler>(inactiveToo: true)?.Enabled = onCancel is null;   // Escape agrees to nothing
        guiRectAnims.Show();
        guiImageAnims.Show();
        Core.Audio?.Play("Panel_Show");
    }

    public void ClickedOk() => Answer(OnOkAction);
    public void ClickedCancel() => Answer(OnCancelAction);

    void Answer(Action? action)
    {
        if (!isShowed)
            return;
        Events.Raise(action);   // the box goes, whatever the answer leads to
        HidePopup();
        Core.Audio?.Play("Button_Click");
    }

    public void HidePopup()
    {
        if (!isShowed)
            return;
        guiRectAnims.Hide();
        guiImageAnims.Hide();
        isShowed = IsShowed = false;
        OnOkAction = OnCancelAction = null;
        Enabled = true;
    }

    /// <summary>Takes the object off the screen once all has gone; this is on only after the box was closed.</summary>
    protected override void OnFrame()
    {
        if (guiRectAnims.Exists(anim => anim.IsOn && anim.IsAnimating))
            return;
        Enabled = false;
        Object.SetActive(false);
    }

    string Cased(string text) => useUpperCase ? Utils.Localizations.LocalizeString.Upper(text) : text;
}
