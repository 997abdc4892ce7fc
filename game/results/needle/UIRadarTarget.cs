using Tumble.UI;

namespace Hurtle.Results;

/// <summary>A mark on a slot of the multiplier, shown while the needle is there.</summary>
public sealed class UIRadarTarget : Component
{
    public Graphic? icon;
    public Vector3 scaleUp = new(1.2f);

    protected override void OnCreated() => icon.OrNull()?.Transform.LocalScale = scaleUp;

    public void State(bool activity)
    {
        if (!Alive(icon) || icon.Enabled == activity && icon.Object.ActiveSelf == activity)
            return;
        icon.Object.SetActive(activity);
        icon.Enabled = activity;
    }
}
