using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Desktop;

/// <summary>
/// How large the world is drawn for players: as large as the game allows by <see cref="Quality.Scale"/>, and where no graphics card does it, no
/// larger than the machine manages sixty times a second. It is stretched to the window; texts and keys are not, they stay sharp.
/// </summary>
sealed class WorldSize
{
    /// <summary>Rows that it begins with where no card draws it, and which count as its full size. A wide world has as many pixels, so fewer rows.</summary>
    const int Usual = 960;

    /// <summary>Parts of its full height and width. Below, one sees steps, and little is saved.</summary>
    const float Least = 0.625f, LeastIfWide = 0.5f, Change = 0.0625f;

    /// <summary>How much larger things must be to be drawn finely, once the machine is too slow for all.</summary>
    const float Coarser = 1.5f;

    /// <summary>
    /// Seconds that pictures may take in the mean, each with its frame of the game: less than a sixtieth, as crashes take longer than empty roads.
    /// Below the second there is room for a larger one, above the third it shrinks faster.
    /// </summary>
    const double Longest = 0.0135, Short = 0.011, FarTooLong = 0.017;

    /// <summary>So much of a picture's time counts at most: one that waits for something else says nothing of the size.</summary>
    const double Hitch = 0.032;

    /// <summary>Pictures that are looked at before a change; after one that had to be taken back, twice as many, until one lasts.</summary>
    const int Fewest = 30, Most = 60 * 60;

    int seen, patience = Fewest;
    double spent;
    bool hasGrown;

    /// <summary>0 is the full size; above it the world is larger, at -1 things far away get plainer, below that it shrinks.</summary>
    int step;

    /// <summary>Parts of the full size that the window allows.</summary>
    float least = Least, largest = 1;

    /// <summary>What was drawn last, in parts of the usual size.</summary>
    float drawn = 1;

    public float Share => Held ?? 1 + Change * (step < 0 ? step + 1 : step);

    /// <summary>How much larger than usual things must be to be drawn finely: the fewer rows, the less of that would be seen.</summary>
    public float Coarseness => step < 0 || Held < 1 ? Coarser / MathF.Sqrt(drawn) : 1;

    /// <summary>Holds the world at this part of the window's height, whatever a picture takes: so two programs can be compared.</summary>
    public float? Held { get; set; }

    /// <summary>Rows of the last picture, and of the window.</summary>
    public (int World, int Window) Rows { get; private set; }

    /// <param name="width">The part of the window that shows the world.</param>
    public int HeightIn(int width, int height)
    {
        float columns = MathF.Max(1, width / (height * Controls.CanvasWidth / Controls.CanvasHeight));
        float usual = Math.Min(height, Usual / MathF.Sqrt(columns)), full = Quality.HasGraphicsCard || Held is not null ? height : usual;
        (least, largest) = (columns > 1 ? LeastIfWide : Least, height * Quality.Scale / full);
        Rows = ((int)(full * Math.Min(Share, largest)), height);
        drawn = Rows.World / usual;
        return Rows.World;
    }

    /// <summary>
    /// Takes how long a picture took. With a graphics card, which works beside the game, only the game's own count of pictures tells whether it
    /// keeps up.
    /// </summary>
    /// <param name="seconds">What one picture took, with its frame.</param>
    public void Note(double seconds)
    {
        if (Quality.HasGraphicsCard || Held is not null)
            return;
        spent += Math.Min(seconds, Hitch);
        seen++;
        double usual = spent / seen;
        if (seen >= Fewest && usual > Longest)
        {
            patience = hasGrown ? Math.Min(patience * 2, Most) : patience;
            Go(usual > FarTooLong ? -2 : -1);
        }
        else if (seen >= patience)
        {
            patience = hasGrown ? Math.Max(patience / 2, Fewest) : patience;
            Go(usual < Short ? 1 : 0);
        }
    }

    void Go(int by)
    {
        int before = step;
        step += by;
        if (by > 0 && Share > largest)
            step = before;
        while (Share < least)
            step++;
        hasGrown = step > before;
        (seen, spent) = (0, 0);
    }
}
