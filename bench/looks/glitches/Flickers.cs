using System.Numerics;
using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle.Bench;

/// <summary>Something was hidden for his sake, and is back before one's eyes: at once, or though nothing moves. What fades, as in the side view, may.</summary>
sealed class Flickers : IGlitchWatch
{
    /// <summary>Real seconds after which it may be back, as the picture goes on, and for which that has stood still before one notices.</summary>
    const double Soon = 0.5, Calm = 0.25;

    /// <summary>Parts of half the picture's height by which that moves at most from one to the next while it stands still.</summary>
    const float Still = 0.01f;

    /// <summary>Degrees within which it is the same view, if the same camera shows it, and the part of half the picture's height from which on one sees a thing.</summary>
    const float SameView = 25, Noticed = 0.1f;

    readonly Dictionary<SceneObject, (double At, Sight Sight)> hidden = [];
    readonly HashSet<SceneObject> present = [];
    Sight? last;
    double movedAt;

    public void Look(in Sight? sight, GlitchList found)
    {
        if (sight is not { } now || last is not { } before)
        {
            last = sight;
            hidden.Clear();
            return;
        }
        last = sight;
        if (now.MoveFrom(before) > Still)
            movedAt = Clock.RealTime;
        present.Clear();
        foreach (var thing in CameraMove.Instance?.Get<ClearSight>()?.Hidden ?? [])
            if (thing.IsInTheWay)
                present.Add(thing.Thing);
        foreach (var thing in present)
            hidden.TryAdd(thing, (Clock.RealTime, before));
        foreach (var (thing, since) in hidden)
        {
            if (present.Contains(thing))
                continue;
            hidden.Remove(thing);
            if (!EngineObject.Alive(thing) || now.TurnFrom(before) > SameView || !IsSeen(thing, now))
                continue;
            double lasted = Clock.RealTime - since.At;
            if (lasted < Soon && now.Camera == since.Sight.Camera && now.TurnFrom(since.Sight) < SameView && IsSeen(thing, since.Sight))
                found.Add(since.At, $"{thing.Name} vanishes for {lasted:0.00} s", found.Where);
            else if (Clock.RealTime - movedAt > Calm)
                found.Add(Clock.RealTime, $"{thing.Name} comes back in a still picture", found.Where);
        }
    }

    static bool IsSeen(SceneObject thing, in Sight sight)
    {
        foreach (var part in thing.AllInChildren<MeshRenderer>())
        {
            float radius = part.Bounds.Size.Length() / 2;
            if (sight.View.Sees(part.Bounds.Centre, radius / 2) && radius * sight.View.Zoom / Vector3.Distance(part.Bounds.Centre, sight.View.Eye) > Noticed)
                return true;
        }
        return false;
    }
}
