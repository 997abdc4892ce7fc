using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Drops on the lens: a sprite that is seen from the first moment at which anything came in here.</summary>
public sealed class WaterLayerOnCamera : Component, ITriggerEntered
{
    public Sprite? spriteRenderer;

    public void OnTriggerEntered(Collider other)
    {
        if (Alive(spriteRenderer))
            spriteRenderer.Enabled = true;
    }
}
