namespace Hurtle.Modes.OffRoad;

/// <summary>Marks the place of the driver's face as he sits.</summary>
public sealed class DriversFace : Component
{
    /// <summary>His head, wherever a hit throws it, and the metres from its neck up to his eyes.</summary>
    public Transform? head;
    const float Eyes = 0.27f;

    public Transform? Chest => head.OrNull()?.Object.Parent?.Transform;

    public Vector3 Now => head.OrNull()?.ToWorld(Eyes * Vector3.UnitY) ?? Transform.Position;
}

/// <summary>Stands before the driver's face, wherever he sits, and looks at it: from his own seat one sees him in the mirror.</summary>
public sealed class MirrorEye : Component
{
    /// <summary>Metres before his face, and above it.</summary>
    public float before = 1.7f, above = 0.2f;

    DriversFace? face;

    protected override void OnLateFrame()
    {
        if (GameVehicleController.Instance is not { } vehicle)
            return;
        if (!Alive(face))
            face = vehicle.Object.InChildren<DriversFace>();
        if (!Alive(face))
            return;
        var up = vehicle.Transform.Up;
        var ahead = (face.Chest ?? vehicle.Transform).Forward;   // he may have turned round: one sees his face all the same
        ahead = Vectors.Unit(ahead - Vector3.Dot(ahead, up) * up);
        var way = ahead * before + up * above;
        Transform.Place(face.Now + way, Angles.Look(-way, up));
    }
}
