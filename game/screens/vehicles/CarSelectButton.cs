using Hurtle;
using Hurtle.Vehicles;
using Talvori.UI;
using Tumble.UI;
using Utils.Localizations;

namespace UI.CarSelect;

/// <summary>A vehicle in the list: its picture, its name, what it can do, and whether it is the chosen one. A press chooses it.</summary>
public sealed partial class CarSelectButton : Component
{
    public const string CarRareTitleLocalKey = "rare_id";

    /// <summary>Called after a press has chosen the vehicle.</summary>
    public AuthoredEvent ButtonClickedEvent = new();

    public UiText? title;

    /// <summary>Where the title of a special vehicle goes if that brings a bonus.</summary>
    public Vector2 titleOffsetForSpecial;

    public Button button = null!;
    public Image? carImage;
    public Colour unlockColor = Colour.White;

    /// <summary>The locked look, which no vehicle has by now, and the usual one.</summary>
    public List<SceneObject> lockedObjects = [], unlockedObjects = [];
    public SceneObject? lockedContent, unlockedContent;

    /// <summary>Bars for speed, weight and length.</summary>
    public List<CarValueBar> valueBars = [];

    /// <summary>Shown while the vehicle is the chosen one, and shown while it isn't.</summary>
    public List<SceneObject> selectedObjects = [], unselectedObjects = [];

    /// <summary>What lies behind the picture, and its colours by the vehicle's number.</summary>
    public Panel? field;
    public Colour[] tints = [];

    /// <summary>The ring round the chosen vehicle.</summary>
    public Panel? card;

    int buttonStateValue = -1;

    /// <summary>The vehicle's number in the roster.</summary>
    public int Index { get; private set; }
    public NewCarCounterManager.CarSettings carSettings { get; private set; } = new();
    public Transform? IconTrans => carImage.OrNull()?.Transform;
    public bool IsSpecial => carSettings.ItsSocial || carSettings.ItsCrossPromo;

    /// <param name="displayIndex">Its number among those of its kind, from 0.</param>
    public void Init(int index, int displayIndex, NewCarCounterManager.CarSettings car)
    {
        Index = index;
        carSettings = car;
        button.clicked.Add(ButtonClicked);
        if (Alive(carImage) && Alive(car.sprite))
            carImage.picture = car.sprite;
        if (Alive(title))
            ShowTitle(title, displayIndex);
        if (Alive(field) && tints.Length > 0)
            field.colour = tints[index % tints.Length];
        for (int i = 0; i < valueBars.Count; i++)
            valueBars[i].RefreshBar(CarParameterValues.GetValuePercent(index, i));
        Decorate();
    }

    void ShowTitle(UiText text, int displayIndex)
    {
        string number = ((carSettings.ItsCrossPromo ? NewCarCounterManager.Instance!.CrossPromoOrderIndex(carSettings.crossPromoType) : displayIndex) + 1)
            .ToString(System.Globalization.CultureInfo.InvariantCulture);
        string name = carSettings.displayNameKey, key = name.Length > 0 ? name : IsSpecial ? CarRareTitleLocalKey : "";
        if (text is not Label label)
            text.Text = name.Length > 0 ? LocalizeString.GetLocalize(name, name) : (IsSpecial ? "RARE: " : "CAR: ") + number;
        else if (key.Length > 0)
            label.SetText(key, number);   // by its key, so that it follows the language
        else
            label.SetParameter(0, number);
        if (IsSpecial && (carSettings.addMoreCoins || carSettings.CanAddMoreBoost))
            text.Transform.LocalPosition += new Vector3(titleOffsetForSpecial, 0);
    }

    /// <summary>Shows whether it is the chosen one; the first time, all else too.</summary>
    public void SetButtonState()
    {
        if (IsSpecial)
        {
            Object.SetActive(carSettings.IsSocialAvailable || carSettings.IsCrossPromoAvailable);
            if (!Object.ActiveSelf)
                return;
        }
        bool isSelected = NewCarCounterManager.Instance?.SelectedCarID == Index;
        selectedObjects.SetActive(isSelected);
        unselectedObjects.SetActive(!isSelected);
        if (Alive(card))
            card.isChosen = isSelected;
        if (buttonStateValue == 1)
            return;
        buttonStateValue = 1;
        if (Alive(carImage))
            carImage.colour = unlockColor;
        lockedObjects.SetActive(false);
        unlockedObjects.SetActive(true);
        lockedContent.OrNull()?.SetActive(false);
        unlockedContent.OrNull()?.SetActive(true);
        foreach (var bar in valueBars)
            bar.RefreshState(true, IsSpecial);
    }

    /// <summary>Chooses the vehicle. Nothing happens before the list was shown for the first time.</summary>
    public void ButtonClicked()
    {
        if (buttonStateValue != 1)
            return;
        NewCarCounterManager.Instance?.ChangeCar(Index, wasFromClick: true);
        ButtonClickedEvent.Invoke();
    }
}
