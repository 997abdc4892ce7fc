namespace Hurtle.Cameras;

/// <summary>From where a crash is seen.</summary>
public sealed class CrashView
{
    /// <summary>The rig's turn, in degrees: with 0 in the middle from behind, with 180 from ahead.</summary>
    public Vector3 turn;

    /// <summary>Metres to the eye; from a vehicle, each of its own behind the driver adds as many.</summary>
    public float distance = 3.6f;

    /// <summary>Metres by which it is below the picture's middle.</summary>
    public float below;

    /// <summary>Metres to a driver as long as his vehicle's crash is in the picture too, below him.</summary>
    public float withVehicle = 3.2f;
}
