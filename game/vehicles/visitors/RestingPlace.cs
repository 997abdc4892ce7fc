using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Where somebody has come to rest, as the camera shows it: right and ahead are the picture's.</summary>
sealed class RestingPlace
{
    /// <summary>From his neck to the middle of his head, and half its height; from his waist to the middle of his chest, and half its depth. In metres.</summary>
    const float ToFace = 0.24f, HalfHead = 0.245f, ToHeart = 0.17f, HalfChest = 0.13f;

    /// <summary>How far towards his crown somebody stands on his head: his face stays free.</summary>
    const float OffFace = 0.8f;

    /// <summary>How upright his chest is from which on there is no room on it before his face: 1 is straight up.</summary>
    const float Sits = 0.6f;

    /// <summary>Metres over him from where the ground is looked for, and by which it may be higher or lower beside him.</summary>
    const float Above = 1.2f, Uneven = 0.35f;

    readonly int solid = ~Layers.Mask("Ragdoll0", "Ragdoll1");
    readonly Transform head, chest;
    readonly float ground;

    public RestingPlace(RagdollController driver)
    {
        Limbs = driver.ragdollObject!;
        head = Faces.HeadOf(driver.ragdollMainRigid!.Transform);
        chest = head.Object.Parent!.Transform;
        IsAfloat = !EndScene.FindGround(chest.Position + Above * Vector3.UnitY, solid, out var below);
        ground = IsAfloat ? below.Collider is null ? chest.Position.Y : below.Point.Y
            : LevelGround.Beside(chest.Position, default, solid)?.Y ?? below.Point.Y;
    }

    public SceneObject Limbs { get; }

    /// <summary>Away from the camera, wherever that is now.</summary>
    public Quaternion Facing => Angles.Look(Vectors.Unit((chest.Position - (Camera.Shown?.Transform.Position ?? default)).WithY(0)));

    /// <summary>In water, or lava.</summary>
    public bool IsAfloat { get; }

    public Quaternion HeadTurn => head.Rotation;
    public Vector3 Face => head.ToWorld(ToFace * Vector3.UnitY);
    public Vector3 Crown => head.ToWorld((ToFace + HalfHead) * Vector3.UnitY);
    public Vector3 TopOfHead => Face + Vectors.Unit(Vector3.UnitY + OffFace * head.Up) * (HalfHead * head.Scale.Y);
    public Vector3 TopOfChest => chest.Up.Y > Sits ? TopOfHead : chest.ToWorld(ToHeart * Vector3.UnitY) + HalfChest * chest.Scale.Y * Vector3.UnitY;

    /// <summary>On the ground beside him, or on the water.</summary>
    /// <param name="aside">Metres to the right, and ahead.</param>
    public Vector3 Beside(Vector2 aside) => (chest.Position + Way(aside)).WithY(ground);

    /// <summary>There is level ground, or water, and nothing stands between.</summary>
    public bool HasRoom(Vector2 aside) => IsAfloat || LevelGround.Beside(chest.Position, Way(aside), solid) is { } place && MathF.Abs(place.Y - ground) < Uneven;

    Vector3 Way(Vector2 aside) => Vector3.Transform(new(aside.X, 0, aside.Y), Facing);
}
