using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle;

/// <summary>The disc on a canvas in which one sees somebody, or his head: what is told stays beside it.</summary>
/// <param name="Middle">From the canvas's pivot.</param>
/// <param name="Radius">In units.</param>
public readonly record struct ShownSpot(Vector2 Middle, float Radius)
{
    /// <summary>Metres from the joint of a head to its middle, and from there to the ears, of who isn't scaled.</summary>
    const float Neck = 0.24f, Ears = 0.36f;

    /// <summary>The player on the run's canvas, from his head to his hips, or to his friend's head; null where one sees none.</summary>
    public static ShownSpot? Player
    {
        get
        {
            if (Played.Current is not { Head: { } head } played || GameManager.Instance?.canvasRect is not { } canvas
                || Camera.Shown is not { } camera || camera.ToViewport(head.Position).Z < camera.near)
                return null;
            var (face, ears) = Measure(head);
            var middle = (face + (played.FriendsHead is { } friend ? Measure(friend).Face : played.Position)) / 2;
            return At(middle, Vector3.Distance(middle, face) + ears, canvas, camera);
        }
    }

    /// <param name="head">Its joint, at the neck.</param>
    public static ShownSpot OfHead(Transform head, RectTransform canvas, Camera camera)
    {
        var (face, ears) = Measure(head);
        return At(face, ears, canvas, camera);
    }

    static (Vector3 Face, float Ears) Measure(Transform head)
    {
        var face = head.ToWorld(Neck * Vector3.UnitY);
        return (face, Ears / Neck * Vector3.Distance(face, head.Position));
    }

    static ShownSpot At(Vector3 middle, float radius, RectTransform canvas, Camera camera)
    {
        var shown = canvas.WorldToCanvas(middle, camera);
        return new(shown, Vector2.Distance(shown, canvas.WorldToCanvas(middle + radius * camera.Transform.Up, camera)));
    }

    /// <summary>The nearest place at which a box leaves the disc free.</summary>
    /// <param name="at">Its middle.</param>
    /// <param name="half">Half its width and height.</param>
    public Vector2 Beside(Vector2 at, Vector2 half)
    {
        var away = at - Middle;
        var side = new Vector2(away.X < 0 ? -1 : 1, away.Y < 0 ? -1 : 1);
        var gap = Vector2.Max(Vector2.Abs(away) - half, default);
        float apart = gap.Length();
        if (apart >= Radius)
            return at;
        if (apart > 0)
            return at + side * gap * (Radius / apart - 1);
        var missing = half + new Vector2(Radius) - Vector2.Abs(away);
        return at + side * (missing.X < missing.Y ? new Vector2(missing.X, 0) : new Vector2(0, missing.Y));
    }
}
