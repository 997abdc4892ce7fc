using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Desktop.Gl;

/// <summary>The graphics card's copies of pictures that no camera draws, each made when it is first shown, and anew when its pixels changed.</summary>
sealed class PictureTextures
{
    readonly Dictionary<Picture, Copy> copies = [];

    readonly record struct Copy(Texture Texture, int Changes);

    public Texture Find(Picture picture)
    {
        if (copies.TryGetValue(picture, out var copy) && copy.Changes == picture.Changes)
            return copy.Texture;
        if (copy.Texture is null)
        {
            FreeDestroyed();
            copy = new Copy(new Texture(picture.Width, picture.Height, TextureFormat.Rgba, repeats: true), 0);
        }
        if (picture.Changes == 0)
            copy.Texture.SetWithCopies(picture.Pixels);
        else
            copy.Texture.Set<byte>(picture.Pixels);   // one of many: no time for smaller copies
        copies[picture] = copy with { Changes = picture.Changes };
        return copy.Texture;
    }

    void FreeDestroyed()
    {
        foreach (var (picture, copy) in copies)
            if (!EngineObject.Alive(picture))
            {
                copy.Texture.Dispose();
                copies.Remove(picture);
            }
    }
}
