using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>
/// Who has lost is seen with his result, and whoever has come to him. In a narrow window they lie above it, as large as title and card leave room for;
/// in a wide one they are whole beside it. It tells its object's <see cref="SideBySide"/>, which moves the picture.
/// </summary>
public sealed class FitsByResult : Component
{
    /// <summary>Who has lost, where the game's camera doesn't follow a driver of its own.</summary>
    public SceneObject? figure;

    /// <summary>What is free, from the canvas's top and to either side of its middle.</summary>
    public float top = 150, bottom = 755, aside = 500;

    /// <summary>The same from top to bottom until the result's card comes: he lies between what is still told of the run.</summary>
    public float topAlone = 520, bottomAlone = 1470;

    /// <summary>How many times as large as the camera shows them they are at the least, and at the most.</summary>
    public float least = 0.7f, most = 2;

    /// <summary>Metres round the player in which others are with him: some come from far, or fly off again.</summary>
    const float Near = 2;

    /// <summary>The share of the way that an edge of the framing goes out and in in a real second: who is thrown up again and again stays within.</summary>
    const float Out = 7, In = 0.9f;

    /// <summary>Real seconds in which it goes in as fast: the camera is still on its way from the last close-up.</summary>
    const float Settling = 1;

    /// <summary>Real seconds in which he makes room for the card.</summary>
    const float Rise = 0.3f;

    /// <summary>Real seconds in which whoever comes near him is counted in full: at once the picture would leap back, and too far for who still flies in.</summary>
    const float Welcome = 0.5f;

    static readonly List<SceneObject> nobody = [];

    readonly List<MeshRenderer> own = [], others = [];
    SideBySide frame = null!;
    SceneObject? player;
    (Vector2 Min, Vector2 Max) shown;
    int company;
    float time, alone, welcomed;
    bool isThere;

    protected override void OnCreated() => frame = Get<SideBySide>()!;

    protected override void OnEnabled()
    {
        (player, isThere, time, alone) = (null, false, 0, GameRun.Now.AwaitsCard ? 1 : 0);
        frame.hasScreen = !GameRun.Now.AwaitsCard;
    }

    protected override void OnLateFrame()
    {
        if (frame.hasScreen == GameRun.Now.AwaitsCard)
            (frame.hasScreen, time) = (!frame.hasScreen, 0);   // the camera tilts for the card
        alone = Ease.Towards(alone, GameRun.Now.AwaitsCard ? 1 : 0, Clock.UnscaledDelta / Rise);
        var rig = CameraMove.Instance;
        frame.subject = null;
        if (Camera.Shown is not { } camera || (figure ?? (rig?.Cam == camera ? Find(rig) : null)) is not { } hero || !Alive(hero))
            return;
        var with = rig?.Company ?? nobody;
        if (hero != player || company != with.Count)
            Meet(hero, with);
        if (Extent(camera) is not { } extent)
            return;
        shown = isThere ? (-Follow(-shown.Min, -extent.Min), Follow(shown.Max, extent.Max)) : extent;
        isThere = true;
        time += Clock.UnscaledDelta;
        if (Canvas.HasRoomBeside)
            frame.subject = shown;
        else
            Fit();
        frame.Show();   // the camera may have cut in this frame
    }

    /// <summary>Only figures: for a vehicle, and where another camera shows the end, that one knows best.</summary>
    static SceneObject? Find(CameraMove rig) => rig.Portrayed.OrNull() ?? rig.Scene.OrNull()?.Object
        ?? (rig.Rider.OrNull() is { physicEnabled: true } rider ? rider.Object
            : RagdollController.Ins is { physicRagdollEnabled: true } driver ? driver.ragdollObject : null);

    Vector2 Follow(Vector2 edge, Vector2 to) => new(Follow(edge.X, to.X), Follow(edge.Y, to.Y));

    float Follow(float edge, float to) => Ease.Mix(edge, to, MathF.Min((to > edge || time < Settling ? Out : In) * Clock.UnscaledDelta, 1));

    void Meet(SceneObject hero, List<SceneObject> with)
    {
        (player, company) = (hero, with.Count);
        own.Clear();
        others.Clear();
        own.AddRange(hero.AllInChildren<MeshRenderer>());
        foreach (var other in with)
            if (Alive(other))
                others.AddRange(other.AllInChildren<MeshRenderer>());
    }

    /// <summary>What they take of the camera's picture, in parts of half its height from its middle.</summary>
    (Vector2 Min, Vector2 Max)? Extent(Camera camera)
    {
        var (view, shape, near) = (camera.View.Matrix, camera.Shape, camera.near);
        var (min, max, middle) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity), Bounds.Empty);
        foreach (var part in own)
            if (Alive(part) && part.Enabled && part.Object.ActiveInTree)
            {
                middle = middle.With(part.Bounds);
                Add(part);
            }
        if (min.X > max.X)
            return null;
        var (ownMin, ownMax, isVisited) = (min, max, false);
        foreach (var part in others)
            if (Alive(part) && part.Enabled && part.Object.ActiveInTree && Vector3.Distance(part.Bounds.Centre, middle.Centre) < Near)
            {
                isVisited = true;
                Add(part);
            }
        welcomed = Ease.Towards(welcomed, isVisited ? 1 : 0, isThere ? Clock.UnscaledDelta / Welcome : 1);
        float share = Ease.Smooth(0, 1, welcomed);
        return (Ease.Mix(ownMin, min, share), Ease.Mix(ownMax, max, share));

        // as if it were an egg: they are rounded, and the corners of a box round one would be in the air
        void Add(MeshRenderer part)
        {
            if (part.Mesh is not { } mesh)
                return;
            var toPicture = part.Transform.World * view;
            var (centre, half) = (mesh.Bounds.Centre, mesh.Bounds.Size / 2);
            var place = Project(centre);
            var (x, y, z) = (Project(centre + half.X * Vector3.UnitX) - place, Project(centre + half.Y * Vector3.UnitY) - place, Project(centre + half.Z * Vector3.UnitZ) - place);
            var reach = Vector2.SquareRoot(x * x + y * y + z * z);
            (min, max) = (Vector2.Min(min, place - reach), Vector2.Max(max, place + reach));

            Vector2 Project(Vector3 point)
            {
                var at = Vector4.Transform(point, toPicture);
                return new Vector2(at.X * shape, at.Y) / MathF.Max(at.W, near);
            }
        }
    }

    void Fit()
    {
        const float Half = Canvas.Height / 2;
        float share = Ease.Smooth(0, 1, alone), top = Ease.Mix(this.top, topAlone, share), bottom = Ease.Mix(this.bottom, bottomAlone, share);
        var size = shown.Max - shown.Min;
        float zoom = Math.Clamp(MathF.Min((bottom - top) / Half / size.Y, 2 * aside / Half / size.X), least, most);
        var at = new Vector2(0, 1 - (top + bottom) / 2 / Half) - zoom * (shown.Min + shown.Max) / 2;
        (frame.aboveZoom, frame.aboveAside, frame.aboveUp) = (zoom, at.X, at.Y);
    }
}
