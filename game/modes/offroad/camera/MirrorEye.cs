namespace Hurtle.Modes.OffRoad;

/// <summary>Marks the driver's face.</summary>
public sealed class DriversFace : Component;

/// <summary>Stands before the driver's face, wherever he sits, and looks at it: from his own seat one sees him in the mirror.</summary>
public sealed class MirrorEye : Component
{
    /// <summary>Metres before his face, and above it.</summary>
    public float before = 1.7f, above = 0.2f;

    Transform? face;

    protected override void OnLateFrame()
    {
        if (GameVehicleController.Instance is not { } vehicle)
            return;
        if (!Alive(face))
            face = vehicle.Object.InChildren<DriversFace>()?.Transform;
        if (!Alive(face))
            return;
        var (ahead, up) = (vehicle.Transform.Forward, vehicle.Transform.Up);
        var way = ahead * before + up * above;
        Transform.Place(face.Position + way, Angles.Look(-way, up));
    }
}
