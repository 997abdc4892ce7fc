using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Desktop.World;

/// <summary>The pictures that cameras fill while the game runs.</summary>
sealed class LiveTargets
{
    readonly Dictionary<Picture, Target> targets = [];

    /// <summary>What a camera drew into the picture; null if none has.</summary>
    public Texture? Find(Picture picture) => targets.GetValueOrDefault(picture)?.Picture;

    public void Draw(WorldRenderer world)
    {
        for (int i = 0; i < Camera.On.Count; i++)
        {
            if (Camera.On[i] is not { picture: { } picture } camera)
                continue;
            if (!targets.TryGetValue(picture, out var target))
                targets[picture] = target = new Target(picture.Width, picture.Height, samples: 4);
            world.Draw(camera, target);
            target.Resolve();
        }
        ForgetDestroyed();
    }

    void ForgetDestroyed()
    {
        foreach (var (picture, target) in targets)
        {
            if (EngineObject.Alive(picture))
                continue;
            target.Dispose();
            targets.Remove(picture);
            return;   // others follow with the next picture
        }
    }
}
