using Tumble.UI;

namespace Hurtle;

/// <summary>A harder second career with its own coins and upgrades, and the toggle on the play menu that leads there and back.</summary>
public sealed class ExtremeModeController : SceneSingleton<ExtremeModeController>
{
    const string key = "ExtremeMode";

    /// <summary>The switch for extreme mode, shown on the play menu only.</summary>
    public List<GuiRectAnim> extremeModeUI = [];

    /// <summary>What is shown on the play menu in extreme mode only.</summary>
    public List<GuiRectAnim> extremeModeAnims = [];

    /// <summary>Two icons instead of a sliding handle.</summary>
    public bool useSimpleSwitch;
    public SceneObject? easyIcon, hardIcon;

    public Transform? handleTrans;

    /// <summary>Where the handle lies in extreme and in normal mode.</summary>
    public Vector3 handleOnPos, handleOffPos;
    public Image? normalModeImage, extremeModeImage;
    public Colour imageOnColor = Colour.White, imageOffColor = Colour.White;

    /// <summary>Travels of the handle a second.</summary>
    public float speed = 4;

    float factor;

    /// <summary>Raised after every switch. Static: the toggle hangs on the menu, which comes after the level.</summary>
    public static event Action? OnModeChange;

    public static bool IsExtreme
    {
        get => Prefs.GetInt(key) == 1;
        set => Prefs.SetInt(key, value ? 1 : 0);
    }

    /// <summary>Where the present career keeps what both have: the harder one's key ends with an E.</summary>
    public static string KeyOf(string name) => IsExtreme ? name + "E" : name;

    protected override void OnFirstFrame()
    {
        factor = IsExtreme ? 1 : 0;
        ShowToggle();
        BoardManager.Instance?.OnBoardShow.Add(OnBoardShow);
        extremeModeUI.HideImmediately();
        extremeModeAnims.HideImmediately();
        Enabled = false;
    }

    protected override void OnDestroyed() => BoardManager.Instance?.OnBoardShow.Remove(OnBoardShow);

    void OnBoardShow(BoardManager.Board board)
    {
        bool isMenu = board == BoardManager.Board.playMenu;
        Slide(extremeModeUI, isMenu);
        Slide(extremeModeAnims, isMenu && IsExtreme);
    }

    public void SwitchMode()
    {
        CoinsManager.Instance?.Save();   // under the old mode's key
        IsExtreme = !IsExtreme;
        Slide(extremeModeAnims, IsExtreme);
        CoinsManager.Instance?.RefreshCounter();
        CarParameterManager.Instance?.RefreshBoard();
        CarParameterManager.Instance?.UpdateCurrentCarParameters();
        Enabled = true;
        Events.Raise(OnModeChange);
    }

    protected override void OnFrame()
    {
        float goal = IsExtreme ? 1 : 0;
        factor = useSimpleSwitch ? goal : Ease.Towards(factor, goal, Clock.Delta * speed);
        ShowToggle();
        Enabled = factor != goal;
    }

    void ShowToggle()
    {
        if (useSimpleSwitch)
        {
            easyIcon?.SetActive(!IsExtreme);
            hardIcon?.SetActive(IsExtreme);
            return;
        }
        if (Alive(handleTrans))
            handleTrans.LocalPosition = Ease.Mix(handleOffPos, handleOnPos, factor);
        if (Alive(normalModeImage))
            normalModeImage.colour = Colour.Mix(imageOnColor, imageOffColor, factor);
        if (Alive(extremeModeImage))
            extremeModeImage.colour = Colour.Mix(imageOffColor, imageOnColor, factor);
    }

    static void Slide(List<GuiRectAnim> anims, bool show)
    {
        if (show)
            anims.Show();
        else
            anims.Hide();
    }

    internal static void Reset() => OnModeChange = null;
}
