using Tumble.Drawing;

namespace Penwick.Gaming.Engine;

/// <summary>One layer of a surface: how its picture drifts, at a speed that is drawn anew in each frame.</summary>
public sealed class TextureLayer
{
    /// <summary>Which picture moves: the object's own, or else that of its child with this name.</summary>
    public string layerName = PoolWater.Seen;

    /// <summary>Between which the speeds lie, in parts of the picture a second.</summary>
    public Vector2 LeftRight = new(0, 1), ForwardBack = new(0, 1);

    [NotStored] public Vector2 vOffset;

    internal Material? material;
}

/// <summary>Lets layers of a pool's surface tremble past each other.</summary>
public sealed class PoolWater : Component
{
    public const string Seen = "_MainTex";

    public List<TextureLayer> TextureLayers = [new()];

    /// <summary>Where a layer begins again once it is a whole picture away.</summary>
    public float xVal, yVal;

    protected override void OnFirstFrame()
    {
        foreach (var layer in TextureLayers)
        {
            var shown = layer.layerName == Seen ? Object : Object.Children.FirstOrDefault(child => child.Name == layer.layerName);
            layer.material = shown?.Get<Renderer>()?.Material;
            layer.vOffset = layer.material?.offset ?? default;
        }
        Enabled = TextureLayers.Exists(static layer => layer.material is not null);
    }

    protected override void OnFrame()
    {
        foreach (var layer in TextureLayers)
        {
            float x = Dice.Real(layer.ForwardBack.X, layer.ForwardBack.Y), y = Dice.Real(layer.LeftRight.X, layer.LeftRight.Y);
            layer.vOffset = new(Next(layer.vOffset.X, x, xVal), Next(layer.vOffset.Y, y, yVal));
            layer.material?.offset = layer.vOffset;
        }
    }

    static float Next(float offset, float speed, float start) => Between(offset, -1, 1) ? offset + speed * Clock.Delta : start;

    /// <summary>From the least on, and below the most.</summary>
    public static bool Between(float value, float min, float max) => min <= value && value < max;
}
