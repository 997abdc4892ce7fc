namespace Tumble.UI;

/// <summary>Packs boxes into a sheet: side by side on shelves, a new shelf above the last when that is full.</summary>
struct Shelves(int width)
{
    int x, y, shelfHeight;

    /// <summary>False if it is higher than what is left of the sheet.</summary>
    public bool Place(int boxWidth, int boxHeight, int sheetHeight, out int left, out int top)
    {
        if (x + boxWidth > width)
        {
            x = 0;
            y += shelfHeight;
            shelfHeight = 0;
        }
        (left, top) = (x, y);
        if (y + boxHeight > sheetHeight || boxWidth > width)
            return false;
        x += boxWidth;
        shelfHeight = Math.Max(shelfHeight, boxHeight);
        return true;
    }
}
