/*
 * Finds the texture for whatever a shape takes its pixels from. Pictures go to a store of their
 * own, while letter and picture sheets each get a texture here on first use, kept in a dictionary
 * under the sheet itself. Every later Find uploads just the cells that the sheet has gained since,
 * then returns the same texture.
 */
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Hurtle.Desktop.UI;

/// <summary>Keeps the graphics card's copies of sheets and pictures: what was added since the last picture goes there, and no more.</summary>
sealed unsafe class PixelTextures
{
    readonly Dictionary<object, Copy> copies = [];
    readonly PictureTextures pictures = new();
    uint[] scratch = [];

    sealed class Copy(Texture texture)
    {
        public readonly Texture Texture = texture;
        /// <summary>
        /// How many of the sheet's cells are uploaded, and so the index of the next one. This
        /// relies on cells being added at the end and not changed afterwards.
        /// </summary>
        public int Cells;
    }

    public Texture? Find(object? pixels)
    {
        if (pixels is null)
            return null;
        if (pixels is Picture picture)
            return pictures.Find(picture);
        if (!copies.TryGetValue(pixels, out var copy))
            copies[pixels] = copy = new Copy(pixels is LetterSheet ? new Texture(LetterSheet.Width, LetterSheet.Height, TextureFormat.Grey) : MakeSheet());
        if (pixels is LetterSheet letters)
            for (; copy.Cells < letters.Cells.Count; copy.Cells++)
            {
                var cell = letters.Cells[copy.Cells];
                copy.Texture.Set<byte>(cell.X, cell.Y, cell.Width, cell.Height, cell.Pixels);
            }
        else if (pixels is PictureSheet sheet)
            for (; copy.Cells < sheet.Cells.Count; copy.Cells++)
                Upload(copy.Texture, sheet.Cells[copy.Cells]);
        return copy.Texture;
    }

    static Texture MakeSheet()
    {
        var made = new Texture(PictureSheet.Width, PictureSheet.Height, TextureFormat.Rgba);
        // Only reserves memory for the smaller levels, as no pixels are passed; Upload fills them
        // cell by cell.
        for (int level = 1; level < PictureSheet.Levels; level++)
            GL.TexImage2D(GL.Texture2D, level, GL.Rgba8, made.Width >> level, made.Height >> level, 0, GL.Rgba, GL.UnsignedByte, null);
        GL.TexParameteri(GL.Texture2D, GL.MaxLevel, PictureSheet.Levels - 1);
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.LinearMipmapLinear);
        return made;
    }

    /// <summary>Each level has a cell of its own, made from the one before: the rest of the sheet needs no work.</summary>
    void Upload(Texture texture, PictureCell cell)
    {
        GL.BindTexture(GL.Texture2D, texture.Id);
        // The buffer grows to the largest cell so far and is reused, so it may be longer than this
        // cell needs.
        if (scratch.Length < cell.Width * cell.Height)
            scratch = new uint[cell.Width * cell.Height];
        cell.CopyPixels(scratch.AsSpan(0, cell.Width * cell.Height));
        for (int level = 0; level < PictureSheet.Levels; level++)
        {
            int width = cell.Width >> level, height = cell.Height >> level;
            fixed (uint* first = scratch)
                GL.TexSubImage2D(GL.Texture2D, level, cell.X >> level, cell.Y >> level, width, height, GL.Rgba, GL.UnsignedByte, first);
            // Halves within the scratch buffer, so the next round finds the smaller picture at its
            // start. The last level needs no successor.
            if (level < PictureSheet.Levels - 1)
                PictureCell.Halve(scratch, width, height);
        }
    }
}
