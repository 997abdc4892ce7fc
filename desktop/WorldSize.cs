using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Desktop;

/// <summary>
/// How large the world is drawn for players: as large as the game allows by <see cref="Quality.Scale"/>, and where no graphics card does it, no
/// larger than the machine manages sixty times a second. It is stretched to the window; texts and keys are not, they stay sharp.
/// </summary>
sealed class WorldSize
{
    /// <summary>Without a card never higher than this, as the window is on most screens. A wide world has no more pixels, so fewer rows.</summary>
    const int Highest = 960;

    /// <summary>Parts of its full height and width. Below half, one sees steps.</summary>
    const float Least = 0.5f, Change = 0.125f;

    /// <summary>Seconds that a picture may take, with its frame of the game, and from which there is room for a larger one.</summary>
    const double Longest = 0.016, Short = 0.011;

    /// <summary>Pictures that are looked at before a change; after one that had to be taken back, twice as many.</summary>
    const int Fewest = 30, Most = 60 * 60;

    int seen, patience = Fewest;
    double spent;
    bool hasGrown;

    public float Share { get; private set; } = 1;

    /// <summary>Stays at this share whatever a picture takes, so that two programs can be compared.</summary>
    public float? Held { get; set => Share = (field = value) ?? Share; }

    /// <param name="width">The part of the window that shows the world.</param>
    public int HeightIn(int width, int height)
    {
        float columns = MathF.Max(1, width / (height * Controls.CanvasWidth / Controls.CanvasHeight));
        return (int)((Quality.HasGraphicsCard ? height : Math.Min(height, Highest / MathF.Sqrt(columns))) * Math.Min(Share, Quality.Scale));
    }

    /// <summary>A graphics card works beside the game: there, only the game's own count of pictures tells whether it keeps up.</summary>
    /// <param name="seconds">What one picture took, with its frame.</param>
    public void Note(double seconds)
    {
        if (Quality.HasGraphicsCard || Held is not null)
            return;
        spent += seconds;
        seen++;
        double usual = spent / seen;
        if (seen >= Fewest && usual > Longest)
        {
            patience = hasGrown ? Math.Min(patience * 2, Most) : patience;
            Resize(-Change);
        }
        else if (seen >= patience)
        {
            Resize(usual < Short ? Change : 0);
        }
    }

    void Resize(float by)
    {
        float before = Share;
        Share = Math.Clamp(Share + by, Least, Math.Max(Least, Quality.Scale));
        hasGrown = Share > before;
        (seen, spent) = (0, 0);
    }
}
