using Tumble.Drawing;

namespace Penwick.Gaming.Engine;

/// <summary>One layer of a surface: how its picture drifts, at a speed that is drawn anew in each frame.</summary>
public sealed class TextureLayer
{
    /// <summary>The layer's name with its material. The first one is what is seen.</summary>
    public string layerName = PoolWater.Seen;

    /// <summary>Between which the speeds lie, in parts of the picture a second.</summary>
    public Vector2 LeftRight = new(0, 1), ForwardBack = new(0, 1);

    [NotStored] public Vector2 vOffset;
}

/// <summary>Lets layers of a pool's surface tremble past each other.</summary>
public sealed class PoolWater : Component
{
    public const string Seen = "_MainTex";

    public List<TextureLayer> TextureLayers = [new()];

    /// <summary>Where a layer begins again once it is a whole picture away.</summary>
    public float xVal, yVal;

    Material? material;

    protected override void OnFirstFrame()
    {
        material = Get<Renderer>()?.Material;
        Enabled = material is not null;
        foreach (var layer in TextureLayers)
            layer.vOffset = material is null ? default : layer.layerName == Seen ? material.offset
                : new(material.numbers.GetValueOrDefault(layer.layerName + ".x"), material.numbers.GetValueOrDefault(layer.layerName + ".y"));
    }

    protected override void OnFrame()
    {
        foreach (var layer in TextureLayers)
        {
            float x = Dice.Real(layer.ForwardBack.X, layer.ForwardBack.Y), y = Dice.Real(layer.LeftRight.X, layer.LeftRight.Y);
            layer.vOffset = new(Next(layer.vOffset.X, x, xVal), Next(layer.vOffset.Y, y, yVal));
            if (layer.layerName == Seen)
                material!.offset = layer.vOffset;
            else
                (material!.numbers[layer.layerName + ".x"], material.numbers[layer.layerName + ".y"]) = (layer.vOffset.X, layer.vOffset.Y);
        }
    }

    static float Next(float offset, float speed, float start) => Between(offset, -1, 1) ? offset + speed * Clock.Delta : start;

    /// <summary>From the least on, and below the most.</summary>
    public static bool Between(float value, float min, float max) => min <= value && value < max;
}
