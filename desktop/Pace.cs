namespace Hurtle.Desktop;

/// <summary>
/// Says how many frames are due with each picture, so that the game runs sixty of them a second whatever the display does. On displays
/// of about sixty pictures a second it is always one: counting time would now and then give none, then two.
/// </summary>
sealed class Pace(int displayRate)
{
    /// <summary>On a machine that is slower than this, the game slows down too, rather than never catching up.</summary>
    const int MostFrames = 6;

    /// <summary>Pictures with one frame each after which the display sets the pace.</summary>
    const int UntilTrusted = 12;

    /// <summary>Frames by which a display of 58 or 62 pictures a second may seem to be behind or ahead.</summary>
    const double MostDrift = 5;

    double owed = 1, drift;
    int inTime;

    /// <param name="passed">Seconds since the call before.</param>
    public int FramesDue(double passed)
    {
        double frames = passed * 60;
        bool isInTime = displayRate is >= 58 and <= 62 && Math.Abs(frames - 1) < 0.3;
        if (isInTime && inTime >= UntilTrusted)
        {
            drift = (drift + frames - 1) * 0.99;
            if (Math.Abs(drift) < MostDrift)
                return 1;
        }
        owed = Math.Min(owed + frames, MostFrames);
        int due = (int)Math.Round(owed);
        owed -= due;
        inTime = isInTime && due == 1 ? inTime + 1 : 0;
        drift = 0;
        return due;
    }
}
