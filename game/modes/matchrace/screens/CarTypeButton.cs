using Tumble.UI;

namespace Hurtle.Modes.MatchRace;

/// <summary>A key for a form: a tap switches the player's. It marks itself while he drives that form.</summary>
public sealed class CarTypeButton : Component
{
    /// <summary>The form that the key stands for; that of the track's terrain takes its place.</summary>
    public CarTypeEnum carTypeEnum;

    /// <summary>The button; if none is named, the one of the same object.</summary>
    public Button? button;
    public SceneObject? selectedObject;
    public Image image = null!;

    /// <summary>Shows the forms that are listed here, which are taller than wide.</summary>
    public Image? imageTall;
    public List<CarTypeEnum> carTypeEnumTall = [];

    /// <summary>What lies behind the picture, in the colour of the form's terrain.</summary>
    public Panel? field;

    int isSelectedValue = -1;

    public Image ButtonImage => image;
    public Image? ButtonImageTall => imageTall;

    public Tumble.Drawing.Picture? ButtonSprite
    {
        get => image.picture;
        set
        {
            image.picture = value;
            if (Alive(imageTall))
                imageTall.picture = value;
        }
    }

    protected override void OnCreated()
    {
        button ??= Get<Button>();
        button?.clicked.Add(ButtonClick);
        CarTypeController.CarTypeChangedEvent += OnCarTypeChanged;
    }

    protected override void OnDestroyed()
    {
        button?.clicked.Remove(ButtonClick);
        CarTypeController.CarTypeChangedEvent -= OnCarTypeChanged;
    }

    /// <summary>Stands for that form from now on; it can't be pressed yet.</summary>
    public void Init(CarType carType)
    {
        SetInteractable(false);
        Object.SetActive(true);
        SelectButton(false);
        carTypeEnum = carType.MyCarType;
        var form = CarTypeController.Instance?.GetParams(carTypeEnum);
        ButtonSprite = form?.sprite;
        ShowTint(form);
        if (!Alive(imageTall))
            return;
        bool isTall = carTypeEnumTall.Contains(carTypeEnum);
        imageTall.Object.SetActive(isTall);
        image.Object.SetActive(!isTall);
    }

    /// <summary>Shows any form for a moment, whatever it stands for.</summary>
    public void Show(CarTypeParams form)
    {
        ButtonSprite = form.sprite;
        ShowTint(form);
    }

    public void EnableButton(bool isSelected)
    {
        SetInteractable(true);
        SelectButton(isSelected);
    }

    public void SelectButton(bool state)
    {
        if (isSelectedValue == (state ? 1 : 0))
            return;
        isSelectedValue = state ? 1 : 0;
        selectedObject.OrNull()?.SetActive(state);
    }

    public void ButtonClick() => CarTypeController.Instance?.ChangeCar(carTypeEnum, force: false);

    void OnCarTypeChanged(CarType carType, bool itsPerfect, int perfectCount) => SelectButton(carType.MyCarType == carTypeEnum);

    void ShowTint(CarTypeParams? form)
    {
        if (Alive(field) && form is not null)
            field.colour = form.tint;
    }

    void SetInteractable(bool can)
    {
        if (Alive(button))
            button.interactable = can;
    }
}
