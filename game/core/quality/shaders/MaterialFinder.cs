using Tumble.Drawing;

namespace Hurtle;

/// <summary>
/// For authors: lists which surfaces are used on its object and below, by which materials and on which objects, and replaces all standard
/// ones at once.
/// </summary>
public sealed class MaterialFinder : Component
{
    public sealed class SceneObjectMat(Material? mat, SceneObject first)
    {
        public readonly string matName = mat?.Name ?? "NULL";
        public readonly Material? mat = mat;
        public readonly List<SceneObject> objects = [first];
    }

    public sealed class ShaderParams(string shaderName)
    {
        public readonly string shaderName = shaderName;
        public readonly List<SceneObjectMat> materials = [];
        public string displayName = "";
        public int objectsCount;

        /// <param name="onlyVisible">Leaves out what isn't seen. Then it counts materials, not objects.</param>
        public void AddMaterial(Material? material, SceneObject o, bool onlyVisible)
        {
            if (onlyVisible && !IsVisible(o))
                return;
            if (materials.Find(m => m.mat == material) is not { } entry)
            {
                materials.Add(new SceneObjectMat(material, o));
                IncreaseObjectCounter();
            }
            else if (!entry.objects.Contains(o))
            {
                entry.objects.Add(o);
                if (!onlyVisible)
                    IncreaseObjectCounter();
            }
        }

        static bool IsVisible(SceneObject o) => o.ActiveInTree && o.Get<MeshRenderer>() is not { Enabled: false };

        public void IncreaseObjectCounter() => displayName = $"[{++objectsCount}] {shaderName}";
    }

    /// <summary>All; the standard ones; what can be seen of those; and what has no material at all.</summary>
    [NotStored] public List<ShaderParams> shaderParams = [], standardShaderParams = [], visibleStandardShaderParams = [], missingMaterialParams = [];

    public Material? replaceStandardMaterial;

    /// <param name="first">Begins anew; else what it finds is added.</param>
    public void CollectMaterials(SceneObject o, bool first)
    {
        if (first)
            Clear();
        if (o.Get<MeshRenderer>() is { } renderer)
        {
            var materials = renderer.SharedMaterials;
            if (materials is not [{ }, ..])
                AddMat(null, o);
            else
                foreach (var material in materials)
                    AddMat(material, o);
        }
        foreach (var child in o.Children)
            CollectMaterials(child, first: false);
    }

    public void AddMat(Material? material, SceneObject o)
    {
        if (material is null)
        {
            FindOrAdd("none", missingMaterialParams, shaderParams).AddMaterial(null, o, onlyVisible: false);
            return;
        }
        string shader = material.shader;
        bool isStandard = shader.Contains("standard", StringComparison.OrdinalIgnoreCase);
        var record = isStandard ? FindOrAdd(shader, shaderParams, standardShaderParams) : FindOrAdd(shader, shaderParams);
        record.AddMaterial(material, o, onlyVisible: false);
        if (isStandard)
            FindOrAdd(shader, visibleStandardShaderParams).AddMaterial(material, o, onlyVisible: true);
    }

    /// <summary>The record in the first list; a new one joins the others too.</summary>
    static ShaderParams FindOrAdd(string shader, params ReadOnlySpan<List<ShaderParams>> lists)
    {
        if (GetShaderParam(lists[0], shader) is { } known)
            return known;
        var added = new ShaderParams(shader);
        foreach (var list in lists)
            list.Add(added);
        return added;
    }

    public static ShaderParams? GetShaderParam(List<ShaderParams> list, string name) => list.Find(p => p.shaderName == name);

    /// <summary>Gives all that uses a standard surface the one material that was chosen.</summary>
    public void ReplaceStandards()
    {
        if (replaceStandardMaterial is not { } chosen)
        {
            EngineLog.Error("We don't have material for replace!", this);
            return;
        }
        foreach (var entry in standardShaderParams.SelectMany(static p => p.materials))
            foreach (var o in entry.objects)
                if (o.Get<MeshRenderer>() is { } renderer)
                {
                    var materials = renderer.SharedMaterials;
                    materials[0] = chosen;
                    renderer.SharedMaterials = materials;
                }
        CollectMaterials(Object, first: true);
    }

    public void Clear()
    {
        shaderParams.Clear();
        standardShaderParams.Clear();
        visibleStandardShaderParams.Clear();
        missingMaterialParams.Clear();
    }
}
