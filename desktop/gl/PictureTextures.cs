using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Desktop.Gl;

/// <summary>The graphics card's copies of pictures from files, each made when it is first shown.</summary>
sealed class PictureTextures
{
    readonly Dictionary<Picture, Texture> textures = [];

    public Texture Find(Picture picture)
    {
        if (textures.TryGetValue(picture, out var texture))
            return texture;
        FreeDestroyed();
        texture = new Texture(picture.Width, picture.Height, TextureFormat.Rgba, repeats: true);
        texture.SetWithCopies(picture.Pixels);
        return textures[picture] = texture;
    }

    void FreeDestroyed()
    {
        foreach (var (picture, texture) in textures)
            if (!EngineObject.Alive(picture))
            {
                texture.Dispose();
                textures.Remove(picture);
            }
    }
}
