using Hurtle;
using Hurtle.Screens;
using Tumble.UI;

namespace UI.CarSelect;

/// <summary>The list of vehicles: those of networks first, then those of sibling games, then all others.</summary>
public sealed class CarSelectPanel : SceneSingleton<CarSelectPanel>
{
    static SceneObject? trash;

    /// <summary>How fast each button slides, by its place in the list.</summary>
    public Curve guiSpeedCurve = ButtonList.UsualSpeed();

    /// <summary>The first button, from which the others are made.</summary>
    public CarSelectButton originButton = null!;

    /// <summary>The text that more vehicles are to come, and how far below the last button it stands.</summary>
    public Transform? comingSoonTrans;
    public Vector3 comingSoonDelta = new(0, -330, 0);

    /// <summary>Where the chosen vehicle turns while the list is open.</summary>
    public Turntable? turntable;

    NewCarCounterManager? carManager;
    List<CarSelectButton> carButtons = [];
    ScrollView? scrollRect;
    bool itsFirstShowPanel = true;

    /// <summary>The vehicle to bring into view when the list is shown next; -1 for none. Survives reloads.</summary>
    public static int ShowSliderOnID { get; set; } = -1;

    /// <summary>Takes what buttons don't need, out of their layouts and out of sight.</summary>
    public static Transform TrashParent
    {
        get
        {
            if (!Alive(trash))
            {
                trash = new SceneObject("Trash", new RectTransform());
                trash.SetActive(false);
                if (IsInstanceNotNull)
                    trash.SetParent(Instance!.Object);
            }
            return trash.Transform;
        }
    }

    /// <summary>All buttons in the order of the list, hidden ones too.</summary>
    public IReadOnlyList<CarSelectButton> CarButtons => carButtons;

    /// <summary>The level's vehicle is set: only special ones can be chosen.</summary>
    bool ShowsOnlySpecial => LevelSelectController.Instance is { IsForcedVehicle: true } && carManager is { useDefaultWithForcedVehicles: false };

    protected override void OnCreated()
    {
        base.OnCreated();
        scrollRect = Object.InChildren<ScrollView>(inactiveToo: true);
        originButton.Object.SetActive(false);
        NewCarCounterManager.CarManagerInitialized += CarManagerInitialized;
    }

    protected override void OnDestroyed()
    {
        trash = null;
        NewCarCounterManager.CarManagerInitialized -= CarManagerInitialized;
        BoardManager.Instance?.OnBoardShow.Remove(BoardShow);
        BoardManager.Instance?.OnBoardHide.Remove(BoardHide);
    }

    public void CarManagerInitialized()
    {
        NewCarCounterManager.CarManagerInitialized -= CarManagerInitialized;
        carManager = NewCarCounterManager.Instance!;
        var cars = carManager.CarParameters;
        var buttons = ButtonList.Make(originButton, cars.Count);
        int apps = 0, socials = 0, others = 0;
        for (int i = 0; i < buttons.Count; i++)
        {
            buttons[i].Init(i, cars[i].ItsCrossPromo ? apps++ : cars[i].ItsSocial ? socials++ : others++, cars[i]);
            buttons[i].ButtonClickedEvent.Add(RefreshButtons);
        }
        carButtons = Sorted(buttons);
        ButtonList.SetSpeeds(carButtons, guiSpeedCurve);
        for (int i = 0; i < carButtons.Count; i++)
            Place(carButtons[i], i);
        Object.InParents<BoardAnim>()?.RefreshAdditionalContent(false);
        BoardManager.Instance?.OnBoardShow.Add(BoardShow);
        BoardManager.Instance?.OnBoardHide.Add(BoardHide);
    }

    List<CarSelectButton> Sorted(List<CarSelectButton> buttons) =>
    [
        .. buttons.Where(b => b.carSettings is { ItsSocial: true, ItsCrossPromo: false }),
        .. buttons.Where(b => b.carSettings.ItsCrossPromo).OrderBy(b => carManager!.CrossPromoOrderIndex(b.carSettings.crossPromoType)),
        .. buttons.Where(b => !b.IsSpecial),
    ];

    void Place(CarSelectButton button, int place)
    {
        button.Object.SiblingIndex = place;
        ButtonList.Settle(button);
        button.CleanUp();
        if (button.IsSpecial || !ShowsOnlySpecial)
            button.Object.SetActive(true);
        else
            button.Object.SetParent(TrashParent.Object);
    }

    public void RefreshButtons()
    {
        foreach (var button in carButtons)
            button.SetButtonState();
        if (Alive(turntable) && carButtons.Find(static b => b.Index == NewCarCounterManager.Instance?.SelectedCarID) is { } chosen)
            turntable.Show(chosen.carSettings.name, chosen.carImage);
    }

    void BoardHide(BoardManager.Board board)
    {
        if (board == BoardManager.Board.carSelect)
            turntable.OrNull()?.Rest();
    }

    public void BoardShow(BoardManager.Board board)
    {
        if (board != BoardManager.Board.carSelect)
            return;
        if (itsFirstShowPanel)
        {
            itsFirstShowPanel = false;
            if (Alive(scrollRect))
                scrollRect.VerticalPosition = 1;
            if (Alive(comingSoonTrans) && carButtons.Count > 0)
                comingSoonTrans.LocalPosition = (comingSoonTrans.LocalPosition + comingSoonDelta) with { Y = carButtons[^1].Transform.LocalPosition.Y + comingSoonDelta.Y };
        }
        else
            TrySetSliderInitPos();
        RefreshButtons();
    }

    /// <summary>Brings the vehicle that somebody asked for into view.</summary>
    public void TrySetSliderInitPos()
    {
        if (ShowSliderOnID == -1 || ShowsOnlySpecial)
            return;
        int place = carButtons.FindIndex(b => b.Index == ShowSliderOnID);
        ButtonList.ScrollTo(scrollRect, place >= 0 ? place : ShowSliderOnID, carButtons.Count);
        ShowSliderOnID = -1;
    }

    internal static void Reset() => ShowSliderOnID = -1;
}
