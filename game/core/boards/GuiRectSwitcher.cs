using Tumble.UI;

namespace Hurtle;

/// <summary>A fold-out menu: a key that slides its items out of itself, one after another, and back.</summary>
public sealed class GuiRectSwitcher : Component
{
    /// <summary>Speed of the items by their number: the first is the fastest.</summary>
    public Curve guiSpeedCurve = Curve.EaseInOut(0, 0.7f, 10, 0.2f);

    /// <summary>The row of items is open at the start.</summary>
    public bool defaultValue;

    public Button? button;

    /// <summary>The items are the sliding widgets below it; the switcher itself if none is named.</summary>
    public Transform? content;

    /// <summary>Folds up when another screen comes.</summary>
    public bool hideWithBoard;

    public GuiImageAnim? backgroundImageAnim;
    public bool useOppsiteDir;

    List<GuiRectAnim> items = [];
    Vector2 posShift;

    public bool toggleValue { get; private set; }

    bool IsInert => items.Count < 2;

    protected override void OnCreated()
    {
        content ??= Transform;
        items = content.Object.AllInChildren<GuiRectAnim>(inactiveToo: true);
        toggleValue = defaultValue;
        if (IsInert)
            return;
        MeasureSpacing();
        button.OrNull()?.clicked.Add(ButtonClick);
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    protected override void OnFirstFrame()
    {
        if (IsInert)
            return;
        if (posShift.X == 0 || posShift.Y == 0)
        {
            MeasureSpacing();
            if (useOppsiteDir)
                posShift = -posShift;
        }
        for (int i = 0; i < items.Count; i++)
        {
            items[i].RefreshHidePos(-posShift * (i + 1), true);
            if (toggleValue)
                items[i].ShowImmediately();
            else
                items[i].HideImmediately();
        }
        if (toggleValue)
            backgroundImageAnim.OrNull()?.ShowWithoutAnim();
        else
            backgroundImageAnim.OrNull()?.HideImmediately();
    }

    public void ButtonClick()
    {
        Core.Audio?.Play("Button_Click");
        SwitchToggle();
    }

    public void SwitchToggle()
    {
        toggleValue = !toggleValue;
        int counter = 0;
        foreach (var item in items)
        {
            if (item.Object.Parent is not { ActiveInTree: true })
                continue;
            item.RefreshHidePos(-posShift * (counter + 1), toggleValue);
            if (toggleValue)
            {
                item.speed = guiSpeedCurve.At(counter);
                item.Show();
            }
            else
                item.Hide();
            counter++;
        }
        if (toggleValue)
            backgroundImageAnim.OrNull()?.Show();
        else
            backgroundImageAnim.OrNull()?.Hide();
    }

    public void OnBoardShow(BoardManager.Board board)
    {
        if (hideWithBoard && toggleValue)
            SwitchToggle();
    }

    void MeasureSpacing()
    {
        Canvas.ForceLayout();
        var way = items[1].Object.Parent!.Transform.LocalPosition - items[0].Object.Parent!.Transform.LocalPosition;
        posShift = new Vector2(way.X, way.Y);
    }
}
