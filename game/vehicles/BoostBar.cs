using Tumble.UI;

namespace Hurtle.Vehicles;

/// <summary>Shows during a run how much boost is left, and warns as it runs out.</summary>
public sealed class BoostBar : SceneSingleton<BoostBar>
{
    public Bar? barImage, barImage2;

    /// <summary>The needle, and its angle in degrees by how full the tank is.</summary>
    public Transform? indicatorParent;
    public Curve indicatorCurve = Curve.Linear(0, 0, 1, 180);

    public BoostBarAnimation[] boostBarAnimations = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var animation in boostBarAnimations)
            animation.Init();
    }

    /// <param name="fillAmount">1 is full. The last frame of a boost may pass 0.</param>
    public void BarFillAmount(float fillAmount)
    {
        if (Alive(barImage))
            barImage.value = fillAmount;
        if (Alive(barImage2))
            barImage2.value = fillAmount;
        if (Alive(indicatorParent))
            indicatorParent.LocalEuler = new Vector3(0, 0, indicatorCurve.At(fillAmount));
        foreach (var animation in boostBarAnimations)
            animation.CheckStartAnim(fillAmount);
    }
}

/// <summary>Something that begins once so little boost is left.</summary>
public sealed class BoostBarAnimation
{
    /// <summary>1 is a full tank.</summary>
    public float startOnBoostPercent;

    public AnimatedObject[] anims = [];

    /// <summary>Objects that appear with it, and others that vanish.</summary>
    public SceneObject[] enableWithAnim = [], disableWithAnim = [];

    bool wasStarted;

    public void Init()
    {
        foreach (var anim in anims)
            anim.SetStartPosition();
        Show(false);
    }

    public void CheckStartAnim(float boostPercent)
    {
        if (wasStarted || boostPercent > startOnBoostPercent + 0.0001f)
            return;
        wasStarted = true;
        Show(true);
        foreach (var anim in anims)
            anim.Enable();
    }

    void Show(bool started)
    {
        enableWithAnim.SetActive(started);
        disableWithAnim.SetActive(!started);
    }
}
