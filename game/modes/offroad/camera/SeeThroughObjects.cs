using Tumble.Drawing;

namespace Hurtle.Modes.OffRoad;

/// <summary>Something that one can see through while it stands between camera and vehicle.</summary>
public sealed class SeeThroughObjects : Component
{
    /// <summary>Seconds after the last touch of the line of sight at which it comes back.</summary>
    const float Patience = 0.3f;

    /// <summary>With a least alpha of 0 it vanishes whole, and at once.</summary>
    public float alpha = 1, minAlpha = 0.1f, delay = Patience;

    /// <summary>The mesh that fades; if none is named, all that is seen of the object.</summary>
    public MeshRenderer? meshRenderer;

    /// <summary>Materials that it has while it fades; without any, it keeps its own.</summary>
    public List<Material> transparentMaterials = [];

    /// <summary>There is something that could fade. Ask before you look for it: that takes long.</summary>
    public static bool AnyThere => there > 0;

    static int there;

    readonly List<(MeshRenderer Part, Material?[] Own)> parts = [];

    protected override void OnEnabled() => there++;
    protected override void OnDisabled() => there--;
    internal static void Reset() => there = 0;

    protected override void OnFirstFrame()
    {
        foreach (var part in Alive(meshRenderer) ? [meshRenderer] : Object.AllInChildren<MeshRenderer>())
            parts.Add((part, part.SharedMaterials));
    }

    /// <summary>A little less can be seen of it.</summary>
    public void FadeOut()
    {
        delay = Patience;
        Fade(-Step);
    }

    /// <summary>Makes it a little more see-through.</summary>
    public void FadeIn() => Fade(Step);

    float Step => minAlpha == 0 ? 1 : Clock.FixedStep;

    void Fade(float by)
    {
        float before = alpha;
        alpha = Math.Clamp(alpha + by, minAlpha, 1);
        if (alpha == before)
            return;
        foreach (var (part, own) in parts)
            if (Alive(part))
                Apply(part, own);
    }

    void Apply(MeshRenderer part, Material?[] own)
    {
        part.Enabled = alpha > 0;
        if (alpha >= 1)
        {
            part.SharedMaterials = own;
            return;
        }
        if (ReferenceEquals(part.SharedMaterials.FirstOrDefault(), own.FirstOrDefault()))
            part.Materials = transparentMaterials.Count > 0
                ? [.. transparentMaterials.Select(static m => m.Copy())] : Array.ConvertAll(own, static m => m?.Copy() ?? new Material());
        for (int slot = 0; slot < part.SlotCount; slot++)
        {
            var material = part.OwnMaterial(slot);
            material.numbers["_Cutoff"] = alpha;
            material.colour = material.colour.WithAlpha(alpha);
        }
    }

    protected override void OnFrame()
    {
        delay -= Clock.Delta;
        if (delay <= 0 && alpha < 1)
            FadeIn();
    }
}
