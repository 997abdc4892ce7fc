using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>A flat shadow that fades as its form leaves the height at which it first came.</summary>
public sealed class CarShadow : Component
{
    /// <summary>Metres from there at which nothing of it is left.</summary>
    public float distanceToDisableShadow = 1.5f;

    CarType? carType;
    Sprite? sprite;
    Colour defaultColor;
    float defaultY;
    bool isInited;

    protected override void OnCreated()
    {
        sprite = Get<Sprite>();
        if (sprite is null)
        {
            Enabled = false;
            return;
        }
        carType = Object.InParents<CarType>();
        if (carType is null)
            Init();
        else
            carType.OnEnableEvent.Add(Init);
    }

    protected override void OnDestroyed() => carType?.OnEnableEvent.Remove(Init);

    void Init()
    {
        if (isInited)
            return;
        isInited = true;
        defaultColor = sprite!.colour;
        defaultY = Transform.Position.Y;
        carType?.OnEnableEvent.Remove(Init);
    }

    protected override void OnFrame()
    {
        if (isInited)
            sprite!.colour = defaultColor.WithAlpha(1 - MathF.Min(MathF.Abs(Transform.Position.Y - defaultY) / distanceToDisableShadow, 1));
    }
}
