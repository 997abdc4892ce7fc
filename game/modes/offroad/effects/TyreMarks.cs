namespace Hurtle.Modes.OffRoad;

/// <summary>What sliding wheels leave on the road, and how they are heard.</summary>
public sealed class TyreMarks : Component
{
    /// <summary>Metres of a mark's width.</summary>
    public float width = 0.4f;

    VehicleController? vehicle;
    int[] last = [];

    protected override void OnFirstFrame()
    {
        vehicle = Get<VehicleController>();
        last = new int[vehicle.OrNull()?.Wheels.Count ?? 0];
        Array.Fill(last, -1);
        Skidmarks.Instance?.markWidth = width;
    }

    protected override void OnFrame()
    {
        if (!Alive(vehicle) || Skidmarks.Instance is not { } marks)
            return;
        for (int i = 0; i < last.Length; i++)
        {
            var wheel = vehicle.Wheels[i];
            last[i] = wheel.IsSkidding
                ? marks.AddSkidMark(wheel.Ground.Point, MathF.Max(wheel.ForwardSlide, wheel.SidewaysSlide), last[i]) : -1;
        }
    }
}
