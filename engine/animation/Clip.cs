using Tumble.Maths;

namespace Tumble.Animation;

/// <summary>What a track changes.</summary>
public enum Keyed
{
    /// <summary>The place from the parent, in metres.</summary>
    Position,

    /// <summary>Degrees from the parent.</summary>
    Turn,
    Scale,

    /// <summary>On while x is over one half.</summary>
    Active,

    /// <summary>Red, green, blue and opacity as x, y, z and w, of whatever on the object has a colour.</summary>
    Colour,
}

/// <summary>One thing that a clip changes, of the player's own object or of one below it.</summary>
public sealed class ClipTrack
{
    /// <summary>Names down to the object, such as "Arm/Hand"; empty for the player's own.</summary>
    public string path = "";

    public Keyed keyed;

    /// <summary>Values over seconds. Where there is no curve, the value stays as it is.</summary>
    public Curve? x, y, z, w;
}

/// <summary>A short movement, told by curves.</summary>
public sealed class Clip
{
    public string name = "";

    /// <summary>Seconds; 0 is up to the last key.</summary>
    public float length;

    public bool repeats;

    public List<ClipTrack> tracks = [];

    public Clip() { }

    public Clip(string name, params ClipTrack[] tracks)
    {
        this.name = name;
        this.tracks.AddRange(tracks);
    }

    internal float FullLength
    {
        get
        {
            if (length > 0)
                return length;
            float last = 0;
            foreach (var track in tracks)
                foreach (var curve in (ReadOnlySpan<Curve?>)[track.x, track.y, track.z, track.w])
                    last = MathF.Max(last, curve?.End ?? 0);
            return MathF.Max(last, 0.001f);
        }
    }
}
