using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>
/// How a slot of a mesh looks where that differs from how the mesh was made. Renderers that hold the same material change together; see
/// <see cref="Renderer.Material"/> for a copy of one's own.
/// </summary>
public sealed class Material : EngineAsset
{
    /// <summary>Multiplies the colours of the mesh. With an opacity below 1 one sees through.</summary>
    public Colour colour = Colour.White;

    /// <summary>Takes the place of the mesh's own colours, as far as its opacity says.</summary>
    public Colour paint = Colour.Clear;

    /// <summary>How much the surface shines by itself, 0 to 1, whatever the sun does.</summary>
    public float glow;

    /// <summary>Where the texture begins, in parts of its size.</summary>
    public Vector2 offset;

    /// <summary>How often the texture is repeated across the surface.</summary>
    public Vector2 tiling = Vector2.One;

    /// <summary>Which kind of surface the game takes it for; the picture doesn't depend on it.</summary>
    [NotStored] public string shader = "";

    /// <summary>With which others the game draws it, and in which order; the picture doesn't depend on them.</summary>
    [NotStored] public string tag = "";
    [NotStored] public int queue = -1;

    /// <summary>Pictures that the game keeps with a material, by slot; the world is drawn without any.</summary>
    [NotStored] public Dictionary<string, Picture?> textures = [];

    /// <summary>Further settings that the game keeps with a material; the picture doesn't depend on them.</summary>
    [NotStored] public Dictionary<string, float> numbers = [];

    /// <summary>Features that the game has switched on; the picture doesn't depend on them.</summary>
    [NotStored] public HashSet<string> keywords = [];

    public bool IsPlain => colour == Colour.White && paint.A == 0 && glow == 0;

    public Material Copy() => new()
    {
        Name = Name,
        colour = colour,
        paint = paint,
        glow = glow,
        offset = offset,
        tiling = tiling,
        shader = shader,
        tag = tag,
        queue = queue,
        textures = new(textures),
        numbers = new(numbers),
        keywords = [.. keywords],
    };
}
