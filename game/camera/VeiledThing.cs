using Tumble.Drawing;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>A thing between somebody and the camera: it fades while it is in the way, and comes back.</summary>
sealed class VeiledThing
{
    readonly List<MeshRenderer> parts;
    readonly List<Material?[]> own = [];
    readonly Material veil = new();
    bool isHidden;

    public VeiledThing(SceneObject thing)
    {
        Thing = thing;
        parts = thing.AllInChildren<MeshRenderer>();
        parts.RemoveAll(part => part.surface != Surface.Thing || !part.Enabled);
        foreach (var part in parts)
        {
            own.Add(part.SharedMaterials);
            var veils = new Material?[part.SlotCount];
            Array.Fill(veils, veil);
            part.SharedMaterials = veils;
        }
    }

    public SceneObject Thing { get; }

    /// <summary>The box that holds all that is to be seen of it.</summary>
    public Bounds Bounds
    {
        get
        {
            var box = Bounds.Empty;
            foreach (var part in parts)
                if (Alive(part))
                    box = box.With(part.Bounds);
            return box;
        }
    }

    /// <summary>When it vanished, in real time.</summary>
    public double Since { get; } = Clock.RealTime;

    public bool IsInTheWay { get; set; }
    public double StaysAwayUntil { get; set; }

    /// <param name="step">The part of the way to gone, or back, that it goes now; with 1 all of it.</param>
    /// <returns>False once it is as it was.</returns>
    public bool Fade(float step)
    {
        float shown = Ease.Towards(veil.colour.A, IsInTheWay ? 0 : 1, step);
        veil.colour = Colour.White.WithAlpha(shown);
        Hide(shown <= 0);
        if (IsInTheWay || shown < 1)
            return true;
        for (int i = 0; i < parts.Count; i++)
            if (Alive(parts[i]))
                parts[i].SharedMaterials = own[i];
        return false;
    }

    void Hide(bool hides)
    {
        if (hides == isHidden)
            return;
        isHidden = hides;
        foreach (var part in parts)
            if (Alive(part))
                part.Enabled = !hides;
    }
}
