using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Goes on and off with each press.</summary>
public sealed class Toggle : Component, ISelectable, IPointerClicked
{
    [Stored] bool value;

    /// <summary>Calls these with the new value, whoever changed it.</summary>
    public AuthoredEvent<bool> changed = new();

    public bool interactable = true;

    /// <summary>The knob that shows it. Left out: the first one on its object or below.</summary>
    public Switch? knob;

    public bool IsInteractable => interactable && Enabled && CanvasGroup.AllowsPressing(Object);

    public bool Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            SetQuietly(value);
            changed.Invoke(value);
        }
    }

    /// <summary>Sets the switch without telling anybody.</summary>
    public void SetQuietly(bool newValue)
    {
        value = newValue;
        Show();
    }

    protected internal override void OnCreated()
    {
        knob ??= Object.InChildren<Switch>(inactiveToo: true);
        Show();
    }

    public void OnPointerClicked(PointerEvent e)
    {
        if (IsInteractable)
            Value = !value;
    }

    void Show()
    {
        if (Alive(knob))
            knob.Value = value;
    }
}
