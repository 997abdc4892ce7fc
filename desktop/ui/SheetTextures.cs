/*
 * Mirrors the engine's two static sheets, letters and pictures, in one texture each. Update
 * compares heights and cell counts with what was uploaded before, replaces a texture whose sheet
 * has changed its height, and sends the cells still lacking. Bind then puts both on the units
 * asked for, and skips one that Update hasn't made yet.
 */
using Hurtle.Desktop.Gl;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Hurtle.Desktop.UI;

/// <summary>Keeps the graphics card's copies of the engine's sheets: what was added since the last picture goes there, and no more.</summary>
sealed unsafe class SheetTextures
{
    const uint MaxLevel = 0x813D;

    Texture? letters, pictures;
    int lettersThere, picturesThere;

    public void Update()
    {
        // Also true on the first call, as a missing texture has a null height. A new texture is
        // empty, so the count returns to 0 and all cells are sent again.
        if (letters?.Height != LetterSheet.Height)
        {
            letters?.Dispose();
            letters = new Texture(LetterSheet.Width, LetterSheet.Height, TextureFormat.Grey);
            lettersThere = 0;
        }
        for (; lettersThere < LetterSheet.Cells.Count; lettersThere++)
        {
            var cell = LetterSheet.Cells[lettersThere];
            letters.Set<byte>(cell.X, cell.Y, cell.Width, cell.Height, cell.Pixels);
        }
        if (pictures?.Height != PictureSheet.Height)
        {
            pictures?.Dispose();
            pictures = MakePictures();
            picturesThere = 0;
        }
        for (; picturesThere < PictureSheet.Cells.Count; picturesThere++)
            Upload(pictures, PictureSheet.Cells[picturesThere]);
    }

    public void Bind(int lettersUnit, int picturesUnit)
    {
        letters?.Bind(lettersUnit);
        pictures?.Bind(picturesUnit);
    }

    static Texture MakePictures()
    {
        var made = new Texture(PictureSheet.Width, PictureSheet.Height, TextureFormat.Rgba);
        for (int level = 1; level < PictureSheet.Levels; level++)
            GL.TexImage2D(GL.Texture2D, level, GL.Rgba8, made.Width >> level, made.Height >> level, 0, GL.Rgba, GL.UnsignedByte, null);
        // Sampling stops at the last level that was reserved; with the usual limit the texture
        // would count as incomplete, since smaller levels are missing.
        GL.TexParameteri(GL.Texture2D, MaxLevel, PictureSheet.Levels - 1);
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.LinearMipmapLinear);
        return made;
    }

    /// <summary>Each level has a cell of its own, made from the one before: the rest of the sheet needs no work.</summary>
    static void Upload(Texture texture, PictureCell cell)
    {
        GL.BindTexture(GL.Texture2D, texture.Id);
        byte[] pixels = cell.GetPixels();
        for (int level = 0; level < PictureSheet.Levels; level++)
        {
            // Place and size shrink together: a cell of 64 by 32 at X 128 is 32 by 16 at X 64 on
            // level 1.
            int width = cell.Width >> level, height = cell.Height >> level;
            fixed (byte* first = pixels)
                GL.TexSubImage2D(GL.Texture2D, level, cell.X >> level, cell.Y >> level, width, height, GL.Rgba, GL.UnsignedByte, first);
            if (level < PictureSheet.Levels - 1)
                pixels = PictureCell.Halve(pixels, width, height);
        }
    }
}
