using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// An eye: looks along its object's z. Of the cameras that are on and have no <see cref="picture"/> of their own, the one of the highest
/// <see cref="order"/> shows in the window.
/// </summary>
public sealed class Camera : Component
{
    const float CanvasShape = 1080 / 1920f;

    static readonly List<Camera> on = [];

    /// <summary>Degrees from the picture's lower to its upper edge.</summary>
    public float fieldOfView = 60;

    /// <summary>Metres before the eye at which one begins to see.</summary>
    public float near = 0.3f;

    /// <summary>Metres at which one ceases to see.</summary>
    public float far = 1500;

    /// <summary>The higher one wins; of equals, the one that was switched on last.</summary>
    public float order;

    /// <summary>No perspective: everything keeps its size, and half the picture's height shows <see cref="flatSize"/> metres.</summary>
    public bool isFlat;

    public float flatSize = 5;

    /// <summary>Shows one colour, which may be clear, in place of the sky.</summary>
    public bool hasPlainBackground;

    public Colour background = new(0.12f, 0.09f, 0.28f);

    /// <summary>Filled in place of the window, picture by picture: a second view, shown on a screen of the game.</summary>
    public Picture? picture;

    /// <summary>Metres to whom it shows, if it shows somebody: seen from near, shadows are drawn finer and less far.</summary>
    [NotStored] public float subjectDistance = float.PositiveInfinity;

    /// <summary>Held before the eye, on top of its zoom: a scale of (-1, 1, 1) turns the picture over, left to right.</summary>
    public Matrix4x4? Lens { get; set; }

    Matrix4x4? fixedProjection;

    static Camera() => Loop.WasReset += static () =>
    {
        on.Clear();
        Shift = default;
        Zoom = 1;
    };

    /// <summary>Draws what a camera sees at this moment, in so many pixels. The desktop fills it in; without a window there are no pictures.</summary>
    public static Func<Camera, int, int, Picture?> Photographer { get; set; } = static (_, _, _) => null;

    /// <summary>All cameras that are on.</summary>
    public static IReadOnlyList<Camera> On => on;

    /// <summary>The camera whose picture fills the window, or null.</summary>
    public static Camera? Shown
    {
        get
        {
            Camera? best = null;
            foreach (var camera in on)
                if (!camera.IsGone && camera.picture is null && (best is null || camera.order >= best.order))
                    best = camera;
            return best;
        }
    }

    /// <summary>The camera on an object tagged "MainCamera", whether it shows or not; else the one that shows.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in on)
                if (!camera.IsGone && camera.Object.Tag == "MainCamera")
                    return camera;
            return Shown;
        }
    }

    /// <summary>
    /// How far the window shows everything to the right and up, in parts of half its height: to make room for what lies beside it. The cameras
    /// stay where they are, and tell places as if there were none.
    /// </summary>
    public static Vector2 Shift { get; set; }

    /// <summary>How many times as large the window shows everything, about its middle, before <see cref="Shift"/> moves it.</summary>
    public static float Zoom { get; set; } = 1;

    /// <summary>Width to height of what it shows; a wide window has more of the world on both sides of that.</summary>
    public float Shape => picture is null ? CanvasShape : (float)picture.Width / picture.Height;

    /// <summary>Turns points before the eye into the picture. What is set stays, whatever the fields say, until <see cref="ResetProjection"/>.</summary>
    public Matrix4x4 Projection
    {
        get => fixedProjection ?? (Lens is { } lens ? lens * OwnProjection : OwnProjection);
        set => fixedProjection = value;
    }

    Matrix4x4 OwnProjection => isFlat
        ? Matrix4x4.CreateOrthographicLeftHanded(2 * flatSize * Shape, 2 * flatSize, near, far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Math.Clamp(fieldOfView, 1, 179) * MathF.PI / 180, Shape, near, far);

    public void ResetProjection() => fixedProjection = null;

    public View View
    {
        get
        {
            var eye = Transform.Position;
            return new View(eye, Matrix4x4.CreateLookToLeftHanded(eye, Transform.Forward, Transform.Up), Projection);
        }
    }

    /// <summary>What it shows in a window of that shape: as high as its own picture, which stays in the middle, but for zoom and shift.</summary>
    public View ViewIn(float shape)
    {
        var view = View;
        var p = view.Projection;
        var (wider, higher) = (Zoom * Shape / shape, Zoom);
        var (aside, up) = (Shift.X / shape, Shift.Y);
        p.M11 = p.M11 * wider + p.M14 * aside; p.M12 = p.M12 * higher + p.M14 * up;
        p.M21 = p.M21 * wider + p.M24 * aside; p.M22 = p.M22 * higher + p.M24 * up;
        p.M31 = p.M31 * wider + p.M34 * aside; p.M32 = p.M32 * higher + p.M34 * up;
        p.M41 = p.M41 * wider + p.M44 * aside; p.M42 = p.M42 * higher + p.M44 * up;
        return new View(view.Eye, view.FromWorld, p);
    }

    /// <summary>Where a point of the world lies in the picture: 0 to 1 from the lower left, and metres before the eye (negative behind it).</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        var view = View;
        var before = Vector3.Transform(world, view.FromWorld);
        var p = Vector4.Transform(before, view.Projection);
        float w = MathF.Abs(p.W) < 1e-6f ? 1e-6f : p.W;
        return new Vector3(p.X / w / 2 + 0.5f, p.Y / w / 2 + 0.5f, before.Z);
    }

    /// <summary>The point of the world at a place in the picture (0 to 1 from the lower left), so many metres before the eye.</summary>
    public Vector3 ToWorld(Vector3 viewport)
    {
        var projection = Projection;
        float w = viewport.Z * projection.M34 + projection.M44;
        var before = new Vector3(
            (viewport.X * 2 - 1) * w / projection.M11,
            (viewport.Y * 2 - 1) * w / projection.M22,
            viewport.Z);
        return Vector3.Transform(before, Transform.Rotation) + Transform.Position;
    }

    /// <summary>Where one looks at a place in the picture, 0 to 1 from the lower left: a point on the near plane and a direction of length 1.</summary>
    public (Vector3 From, Vector3 Direction) RayThrough(Vector2 viewport)
    {
        var from = ToWorld(new Vector3(viewport, near));
        return (from, Vectors.Unit(ToWorld(new Vector3(viewport, far)) - from));
    }

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);
}
