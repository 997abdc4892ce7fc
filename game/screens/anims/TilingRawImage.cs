using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lets a repeating picture run through its rectangle.</summary>
public sealed class TilingRawImage : Component
{
    /// <summary>Whole pictures a second, across and up.</summary>
    public Vector2 tilingSpeed = Vector2.One;

    /// <summary>Other pictures that run in the same way.</summary>
    public List<RawImage> additionalImages = [];

    RawImage? image;
    Rect part;

    protected override void OnFirstFrame()
    {
        image = Get<RawImage>();
        part = image?.part ?? default;
    }

    protected override void OnFrame()
    {
        part = part with { X = (part.X + Clock.Delta * tilingSpeed.X) % 1, Y = (part.Y + Clock.Delta * tilingSpeed.Y) % 1 };
        if (Alive(image))
            image.part = part;
        foreach (var other in additionalImages)
            other.part = part;
    }
}
