using System.Globalization;
using Hurtle.Screens;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>The vehicle's top speed as a road sign. When that changes it turns over once.</summary>
public sealed class SpeedLimitSign : Component
{
    public UiText? number;

    /// <summary>
    /// The animation that turns the sign over. The new number comes when one sees the sign's edge, so many seconds after the start.
    /// </summary>
    public AnimatedObject? turnsOver;
    public float edgeAfter = 0.15f;

    int shown, next;

    protected override void OnFrame()
    {
        if (GameVehicleController.Instance?.Speed is not { } speed || Rounding.ToInt(Speedometer.InShownUnit(speed.velocityLimit)) is var limit && limit == next)
            return;
        bool isFirst = next == 0;
        next = limit;
        if (isFirst || !Alive(turnsOver))
        {
            Write();
            return;
        }
        turnsOver.Enable();
        Later(Write, edgeAfter);
    }

    void Write()
    {
        if (shown == next || !Alive(number))
            return;
        shown = next;
        number.Text = next.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>A limit on a sign beside the road, in the unit that the player reads.</summary>
public sealed class RoadSign : Component
{
    /// <summary>Signs have round numbers.</summary>
    const float Round = 5;

    /// <summary>The speed limit, in km/h.</summary>
    public float limit = 40;

    public WorldText? text;

    protected override void OnFirstFrame()
    {
        if (Alive(text))
            text.Text = (Round * Rounding.ToInt(Speedometer.InShownUnit(limit) / Round)).ToString(CultureInfo.InvariantCulture);
    }
}
