using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Where somebody has come to rest, as the camera shows it: ahead is away from it, and the side is that on which his head lies.</summary>
sealed class RestingPlace
{
    /// <summary>From his neck to the middle of his head, and half its height. In metres.</summary>
    const float ToFace = 0.24f, HalfHead = 0.245f;

    /// <summary>Metres of his head that may be hidden: else nothing would have room on who lies a little aslant, his feet towards us.</summary>
    const float Cheek = 0.08f;

    /// <summary>How far towards his crown somebody stands on his head: his face stays free.</summary>
    const float OffFace = 1.2f;

    /// <summary>Metres from his face to his hips, seen from above, below which he sits, and up to them from which on he hangs head down: nothing would stay on him.</summary>
    const float Sits = 0.35f;

    /// <summary>Metres over him from where the ground is looked for, and by which it may be higher or lower beside him.</summary>
    const float Above = 1.2f, Uneven = 0.35f;

    /// <summary>Metres over the middle of his hips at which there is no room any more: he has drawn up his legs.</summary>
    const float LegsUp = 0.3f;

    /// <summary>Where on a thing's bottom he may touch it, as a share of its width.</summary>
    static readonly Vector3[] touches = [default, new(0.3f, 0, 0), new(-0.3f, 0, 0), new(0, 0, 0.3f), new(0, 0, -0.3f)];

    readonly int limbs = Layers.Mask("Ragdoll0", "Ragdoll1");
    readonly List<RayHit> hits = [];
    readonly Transform head, chest, hips;
    readonly float ground;

    public RestingPlace(RagdollController driver)
    {
        Limbs = driver.ragdollObject!;
        hips = driver.ragdollMainRigid!.Transform;
        head = Faces.HeadOf(hips);
        chest = head.Object.Parent!.Transform;
        IsAfloat = !EndScene.FindGround(chest.Position + Above * Vector3.UnitY, ~limbs, out var below);
        ground = IsAfloat ? below.Collider is null ? chest.Position.Y : below.Point.Y
            : LevelGround.Beside(chest.Position, default, ~limbs)?.Y ?? below.Point.Y;
        Side = InPicture(Face - hips.Position).X < 0 ? -1 : 1;
    }

    public SceneObject Limbs { get; }

    /// <summary>1 if his head lies to the right of his hips in the picture, else -1.</summary>
    public int Side { get; }

    /// <summary>Away from the camera, wherever that is now.</summary>
    public Quaternion Facing => Angles.Look(Vectors.Unit((chest.Position - Eye).WithY(0)));

    /// <summary>In water, or lava.</summary>
    public bool IsAfloat { get; }

    public Vector3 Hips => hips.Position;
    public Quaternion HeadTurn => head.Rotation;
    public Vector3 Face => head.ToWorld(ToFace * Vector3.UnitY);
    public Vector3 Crown => head.ToWorld((ToFace + HalfHead) * Vector3.UnitY);
    public Vector3 TopOfHead => Face + Vectors.Unit(Vector3.UnitY + OffFace * head.Up) * (HalfHead * head.Scale.Y);

    static Vector3 Eye => Camera.Shown?.Transform.Position ?? default;

    /// <summary>On him, where a thing that wide leaves his face free: on his belly, or further down. Null if nothing of him is there.</summary>
    public Vector3? OnBody(float wide)
    {
        var down = (hips.Position - Face).WithY(0);
        if (down.Length() < Sits || hips.Position.Y > Face.Y + Sits)
            return null;
        var place = Face + Vectors.Unit(down) * (HalfHead * head.Scale.Y + wide / 2);
        float top = ground;
        foreach (var touch in touches)
            top = MathF.Max(top, TopAt(place + wide * touch));
        return top > ground && top < hips.Position.Y + LegsUp ? place.WithY(top) : null;
    }

    /// <summary>The height of his trunk or his legs there: his arms may still move.</summary>
    float TopAt(Vector3 place)
    {
        hits.Clear();
        PhysicsWorld.RaycastAll(place.WithY(ground + Above), -Vector3.UnitY, hits, Above, limbs);
        foreach (var hit in hits)
            if (hit.Object.IsBelow(Limbs) && !hit.Object.Name.EndsWith("Arm", StringComparison.Ordinal))
                return hit.Point.Y;
        return ground;
    }

    /// <summary>On the ground beside him, or on the water.</summary>
    /// <param name="aside">Metres to where his head lies, and ahead.</param>
    public Vector3 Beside(Vector2 aside) => (chest.Position + Way(aside)).WithY(ground);

    /// <summary>There is level ground, or water, for all of that width, nothing stands between, and the camera sees it; nor does who comes stand before his face.</summary>
    public bool HasRoomBeside(Vector2 aside, float wide) => (aside.Y >= 0 || !Hides(Beside(aside), wide))
        && (IsAfloat || IsLevel(aside) && IsLevel(aside with { X = aside.X - wide / 2 }) && IsLevel(aside with { X = aside.X + wide / 2 }));

    bool IsLevel(Vector2 aside) =>
        LevelGround.Beside(chest.Position, Way(aside), ~limbs) is { } place && MathF.Abs(place.Y - ground) < Uneven && IsFree(place + Uneven * Vector3.UnitY, Eye - place);

    /// <summary>Nothing hangs over that place, and what stands there doesn't hide his face.</summary>
    public bool HasRoomOn(Vector3 place, float wide, float high) => !Hides(place, wide) && IsFree(place, high * Vector3.UnitY);

    /// <summary>Nothing solid is so near to his crown that what he wears would be in it.</summary>
    public bool HasRoomOnCrown(float high) => IsFree(Face, (HalfHead + high) * head.Up);

    bool IsFree(Vector3 from, Vector3 way) => !PhysicsWorld.Raycast(from, way, out _, way.Length(), ~limbs, triggersToo: false);

    bool Hides(Vector3 place, float wide)
    {
        var toFace = InPicture(Face - place);
        return toFace.Z > 0 && MathF.Abs(toFace.X) < wide / 2 + HalfHead - Cheek && Face.Y < place.Y + wide;
    }

    Vector3 InPicture(Vector3 way) => Vector3.Transform(way, Quaternion.Inverse(Facing));

    Vector3 Way(Vector2 aside) => Vector3.Transform(new(Side * aside.X, 0, aside.Y), Facing);
}
