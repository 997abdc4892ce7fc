namespace Tumble.UI;

/// <summary>Packs boxes into a sheet: side by side on shelves, a new shelf below the last when that is full.</summary>
struct Shelves(int width, int height)
{
    int x, y, shelfHeight;

    /// <summary>False if the sheet has no room left for it.</summary>
    public bool Place(int boxWidth, int boxHeight, out int left, out int top)
    {
        if (x + boxWidth > width)
        {
            x = 0;
            y += shelfHeight;
            shelfHeight = 0;
        }
        (left, top) = (x, y);
        if (y + boxHeight > height || boxWidth > width)
            return false;
        x += boxWidth;
        shelfHeight = Math.Max(shelfHeight, boxHeight);
        return true;
    }
}
