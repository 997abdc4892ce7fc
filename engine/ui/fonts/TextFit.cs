using System.Numerics;

namespace Tumble.UI.Fonts;

/// <summary>Finds the size and the breaks with which a text sits best in a room.</summary>
static class TextFit
{
    /// <summary>Sets the text as it is asked for or, if it may shrink, as large as there is room. Tells the size of its letters.</summary>
    public static float Set(TextSetting setting, string text, in TextForm form, Vector2 room, bool wraps, bool shrinks)
    {
        const int Steps = 7;
        float width = wraps ? room.X : float.PositiveInfinity;
        setting.Set(text, form, width);
        if (!shrinks || Fits(setting, room))
            return form.Size;
        float low = 1, high = form.Size;
        for (int i = 0; i < Steps; i++)
        {
            float middle = (low + high) / 2;
            setting.Set(text, form with { Size = middle }, width);
            if (Fits(setting, room))
                low = middle;
            else
                high = middle;
        }
        setting.Set(text, form with { Size = low }, width);
        return low;
    }

    /// <summary>Makes lines about equally long: as narrow as the same number of them allows.</summary>
    public static void Balance(TextSetting setting, string text, in TextForm form, float width)
    {
        const int Steps = 6;
        int lines = setting.Lines.Count;
        float low = width / 2, high = width;
        for (int i = 0; i < Steps; i++)
        {
            float middle = (low + high) / 2;
            setting.Set(text, form, middle);
            if (setting.Lines.Count > lines || setting.Width > middle + 0.5f)
                low = middle;
            else
                high = middle;
        }
        setting.Set(text, form, high);
    }

    static bool Fits(TextSetting setting, Vector2 room)
    {
        const float Filled = 0.85f;   // a line's height has some air in it
        return setting.Width <= room.X + 0.5f && setting.Height * Filled <= room.Y + 0.5f;
    }
}
