using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Drawing;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// Beside <see cref="RunViews"/>, which goes before it: from the jump on no loose thing hides the driver, and none fills the picture. It fades, and comes back behind him.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres round the line of sight in which nothing loose is seen: at the eye, and at the driver.</summary>
    public float atEye = 0.9f, atDriver = 0.35f;

    /// <summary>Real seconds in which a thing fades.</summary>
    public float seconds = 0.1f;

    /// <summary>Metres by which a thing has to be further off before it comes back, or it would flicker.</summary>
    const float Slack = 0.6f;

    /// <summary>How round things are: the share of their half diagonal that hides somebody.</summary>
    const float Round = 0.7f;

    /// <summary>Metres by which the eye moves in a frame when it jumps to another view: then nothing takes its time to fade.</summary>
    const float Cut = 1.5f;

    /// <summary>From his hips to his chest.</summary>
    static readonly Vector3 toChest = new(0, 0.6f, 0);

    /// <summary>What may come between, in all levels that are there.</summary>
    static readonly List<(SceneObject Thing, MeshRenderer? Shape)> loose = [];

    readonly List<VeiledThing> obstacles = [];
    Vector3 eyeBefore;

    internal static void Add(SceneObject thing) => loose.Add((thing, thing.InChildren<MeshRenderer>(inactiveToo: true)));

    internal static void Remove(SceneObject thing) => loose.RemoveAll(one => ReferenceEquals(one.Thing, thing));

    protected override void OnLateFrame()
    {
        if (CarController.Known is not { AfterJump: true, Chassis.Driver: { } driver } || !Alive(driver) || Camera.Shown is not { } camera)
            return;
        var eye = camera.Transform.Position;
        foreach (var obstacle in obstacles)
            obstacle.IsInTheWay = false;
        Look(eye, driver.Hips + toChest - eye);
        float step = Vector3.Distance(eye, eyeBefore) > Cut ? 1 : Clock.UnscaledDelta / seconds;
        eyeBefore = eye;
        for (int i = obstacles.Count - 1; i >= 0; i--)
            if (!obstacles[i].Fade(step))
                obstacles.RemoveAt(i);
    }

    void Look(Vector3 eye, Vector3 sight)
    {
        float far = sight.Length();
        var ahead = sight / MathF.Max(far, 0.01f);
        int ownParts = SideLayers.CarPart;
        foreach (var (thing, shape) in loose)
        {
            if (!Alive(shape) || !thing.ActiveInTree || thing.Layer == ownParts)
                continue;
            var box = shape.Bounds;
            float radius = box.Size.Length() / 2 * Round;
            var way = box.Centre - eye;
            float depth = Vector3.Dot(way, ahead);
            if (depth < -radius || depth > far)
                continue;
            var known = Known(thing);
            float clear = Ease.Mix(atEye, atDriver, depth / far) + radius + (known is null ? 0 : Slack);
            if ((way - depth * ahead).LengthSquared() > clear * clear)
                continue;
            if (known is null)
                obstacles.Add(known = new VeiledThing(thing));
            known.IsInTheWay = true;
        }
    }

    VeiledThing? Known(SceneObject thing)
    {
        foreach (var obstacle in obstacles)
            if (ReferenceEquals(obstacle.Thing, thing))
                return obstacle;
        return null;
    }
}
