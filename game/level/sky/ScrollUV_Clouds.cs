using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>Moves the picture on its object, as clouds go by. It is repeated without end.</summary>
public sealed class ScrollUV_Clouds : Component
{
    /// <summary>Parts of the picture that pass in a second.</summary>
    public float horizontalScrollSpeed = 0.25f, verticalScrollSpeed = 0.25f;
    public bool scroll = true;

    Material? material;

    protected override void OnFirstFrame()
    {
        material = Get<Renderer>()?.Material;
        Enabled = material is not null;
    }

    /// <summary>Stops it, or lets it go on where it would be by then.</summary>
    public void DoActivateTrigger() => scroll = !scroll;

    protected override void OnStep()
    {
        if (scroll && material is not null)
            material.offset = new Vector2((float)(Clock.GameTime * horizontalScrollSpeed % 1), (float)(Clock.GameTime * verticalScrollSpeed % 1));   // the picture repeats
    }
}
