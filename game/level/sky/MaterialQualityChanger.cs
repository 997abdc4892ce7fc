using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Looks finer in high quality than in low.</summary>
public sealed class MaterialQualityChanger : Component
{
    /// <summary>Materials for high and low quality; without one, the slot keeps what it has.</summary>
    public Material? material_GP_HQ, material_GP_LQ;

    /// <summary>The renderer's slot that changes.</summary>
    public int materialIndex;

    Renderer? rend;

    protected override void OnFirstFrame()
    {
        rend = Get<Renderer>();
        QualityManager.QualityChangeEvent += Apply;
        Apply(QualityManager.HqEnabledStatic);
    }

    protected override void OnDestroyed() => QualityManager.QualityChangeEvent -= Apply;

    void Apply(bool high)
    {
        if (!Alive(rend) || (high ? material_GP_HQ : material_GP_LQ) is not { } material)
            return;
        var materials = rend.SharedMaterials;
        if (materialIndex < 0 || materialIndex >= materials.Length)
            return;
        materials[materialIndex] = material;
        rend.SharedMaterials = materials;
    }
}
