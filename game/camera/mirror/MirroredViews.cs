using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>Gives each camera that comes to fill the window its <see cref="CameraMirror"/>: no level and no way to play has to think of it.</summary>
public sealed class MirroredViews : Component
{
    Camera? last;

    protected override void OnLateFrame()
    {
        if (Camera.Shown is not { } shown || shown == last)
            return;
        last = shown;
        if (shown.Get<CameraMirror>() is null)
            shown.Object.Add<CameraMirror>();
    }
}
