using System.Globalization;
using Hurtle.Levels;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>How high the vehicle is, how it lies, and the map below it; and the dashboard tilts with it. Only in high quality.</summary>
public sealed class DashboardAltitudeController : Component
{
    /// <summary>The dials for roll and heading.</summary>
    public Transform? zRotationIndicator, yRotationIndicator;

    public UiText? heightTxt;

    /// <summary>How much the display counts for a metre.</summary>
    public int heightMultiplier = 10;

    /// <summary>The scale runs past as the height changes, the map as the vehicle moves: by how much of the picture.</summary>
    public List<RawImage> tilingRawImageHeight = [];
    public float heighUvMoveMultiplier = 0.1f;
    public RawImage? mapTilingImage;
    public float mapUvMoveMultiplier = 0.1f;

    /// <summary>Tilts by at most so many degrees about each axis.</summary>
    public Transform? dashboardRotateTrans;
    public Vector3 dashboardRotateClamp = new(0, 0, 4);

    /// <summary>Wheels of the gauge, which turn as the height changes.</summary>
    public List<Rotate> altitudeGaugeRotationAnim = [];

    /// <summary>They are switched on where the vehicle stands no higher.</summary>
    const int OnGround = 4;

    readonly List<RayHit> hits = [];
    Transform? vehicleTrans;
    Body? vehicleRigid;
    float height, lastHeight, deltaHeight;
    int shownHeight = int.MinValue;

    protected override void OnStep()
    {
        if (!GameManager.inGameplay)
            return;
        if (!Alive(vehicleTrans) || !Alive(vehicleRigid))
        {
            Enabled = QualityManager.HqEnabledStatic;
            var car = NewCarCounterManager.Instance?.CarScript;
            (vehicleTrans, vehicleRigid) = (car?.inputRotationTrans, car?.rigid);
            if (Rounding.ToInt(height) <= OnGround)
                foreach (var wheel in altitudeGaugeRotationAnim)
                    wheel.Enabled = true;
            return;
        }
        var euler = vehicleTrans.Euler;
        if (Alive(zRotationIndicator))
            zRotationIndicator.LocalEuler = new Vector3(0, 0, -euler.Z);
        if (Alive(yRotationIndicator))
            yRotationIndicator.LocalEuler = new Vector3(0, 0, euler.Y);
        if (Alive(dashboardRotateTrans))
            dashboardRotateTrans.LocalRotation = Ease.Mix(dashboardRotateTrans.LocalRotation, ClampRotation(vehicleTrans.Rotation, dashboardRotateClamp), 4 * Clock.FixedStep);
        ShowHeight(GetVehicleHeight());
        foreach (var scale in tilingRawImageHeight)
            scale.part = Shifted(scale.part, 0, heighUvMoveMultiplier * Clock.FixedStep * deltaHeight);
        foreach (var wheel in altitudeGaugeRotationAnim)
            wheel.speerMultiplier = deltaHeight;
        if (!Alive(mapTilingImage))
            return;
        var way = vehicleRigid.Velocity * (Clock.FixedStep * mapUvMoveMultiplier);
        mapTilingImage.part = Shifted(mapTilingImage.part, way.X, way.Z);
    }

    static Rect Shifted(Rect part, float x, float y) => new((part.X + x) % 1, (part.Y + y) % 1, part.Width, part.Height);

    void ShowHeight(int metres)
    {
        if (metres == shownHeight || !Alive(heightTxt))
            return;
        shownHeight = metres;
        heightTxt.Text = metres.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Over the still ground below it.</summary>
    public int GetVehicleHeight()
    {
        hits.Clear();
        if (Alive(vehicleTrans))
            PhysicsWorld.RaycastAll(vehicleTrans.Position, -Vector3.UnitY, hits);
        foreach (var hit in hits)
        {
            if (hit.Body is not null)
                continue;
            height = hit.Distance * heightMultiplier;
            (deltaHeight, lastHeight) = (lastHeight - height, height);
            break;
        }
        return Rounding.ToInt(height);
    }

    /// <summary>A turn, held within these bounds, in degrees about each axis.</summary>
    public static Quaternion ClampRotation(Quaternion rotation, Vector3 bounds)
    {
        float Part(float part, float bound) =>
            MathF.Tan(Math.Clamp(2 * MathF.Atan2(part * MathF.Sign(rotation.W == 0 ? 1 : rotation.W), MathF.Abs(rotation.W)), -Radians(bound), Radians(bound)) / 2);
        return Quaternion.Normalize(new Quaternion(Part(rotation.X, bounds.X), Part(rotation.Y, bounds.Y), Part(rotation.Z, bounds.Z), 1));

        static float Radians(float degrees) => degrees * (MathF.PI / 180);
    }
}
