namespace Hurtle.Levels;

/// <summary>Moves its object to another layer after a while: what was thrown begins to collide, say.</summary>
public sealed class ChangeLayer : Component
{
    /// <summary>The name of the layer to which it moves.</summary>
    public string newLayer = "";

    /// <summary>The object also leaves its parent, and stays where it is.</summary>
    public bool unparent;

    /// <summary>Seconds of game time until it changes.</summary>
    public float delay;

    protected override void OnFirstFrame() => Later(Change, delay);

    void Change()
    {
        int layer = Layers.Named(newLayer);
        if (layer < 0)
            EngineLog.Error($"There is no layer \"{newLayer}\"", this);
        else
            Object.Layer = layer;
        if (unparent)
            Object.SetParent(null);
    }
}
