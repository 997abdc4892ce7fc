using Tumble.UI;

namespace Hurtle.Rewards;

/// <summary>Says that runs pay more now, and for how long yet.</summary>
public sealed class DoubleEarningsTag : Component
{
    public UiText times = null!, time = null!;

    /// <summary>Shows itself only while a boost runs. Without this, something else shows and hides it.</summary>
    public bool showsItself;

    public void SetOn(bool isOn)
    {
        if (showsItself)
            Object.SetActive(isOn);
    }
}
