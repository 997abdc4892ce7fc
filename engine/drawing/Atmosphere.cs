using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// Sky, air and the colours of the land. The one in the active scene applies; without any, it is noon at the harbour.
/// </summary>
public sealed class Atmosphere : Component
{
    public static readonly Colour Daylight = new(0.6588235f, 0.6588235f, 0.6588235f);

    static readonly List<Atmosphere> on = [];
    static readonly Atmosphere noon = new();

    public Colour skyTop = Colour.Parse("1C86F2");
    public Colour skyMiddle = Colour.Parse("62C6FF");
    public Colour horizon = Colour.Parse("D6F5FF");

    /// <summary>The shade and the light of the clouds.</summary>
    public Colour cloudShade = Colour.Parse("D6ECFF");

    public Colour cloudLight = Colour.White;

    /// <summary>0: a clear sky; 1: as many clouds as on a fine day.</summary>
    public float clouds = 1;

    /// <summary>The shine round the sun.</summary>
    public Colour glow = Colour.Parse("FFD9A6");

    /// <summary>Light that comes from above and from below where the sun doesn't reach.</summary>
    public Colour ambient = Daylight;

    public Colour ambientAbove = Colour.Parse("BFD0EA");
    public Colour ambientBelow = Colour.Parse("C9C0B8");

    /// <summary>Whether what is far away fades into the air.</summary>
    public bool hasFog = true;

    public Colour fog = Colour.Parse("C8F0FF");

    /// <summary>Metres at which things begin to fade.</summary>
    public float fogStart = 200;

    /// <summary>Metres at which hardly anything is left of them.</summary>
    public float fogEnd = 1500;

    /// <summary>Two shades of the land, its shore and its cliffs.</summary>
    public Colour land = Colour.Parse("54A54C");

    public Colour landStripe = Colour.Parse("62AE57");
    public Colour shore = Colour.Parse("FFF3DC");
    public Colour cliff = Colour.Parse("E3B187");
    public Colour cliffStripe = Colour.Parse("EFC69C");

    static Atmosphere() => Loop.WasReset += on.Clear;

    /// <summary>What applies now. To be read: changes of the harbour's noon, which stands in where a scene has none, would outlive the scene.</summary>
    public static Atmosphere Current => OfActiveScene ?? noon;

    /// <summary>The air of the active scene, to be changed while the game runs; made if there is none.</summary>
    public static Atmosphere Own => OfActiveScene ?? new SceneObject("Atmosphere").Add<Atmosphere>();

    static Atmosphere? OfActiveScene
    {
        get
        {
            foreach (var atmosphere in on)
                if (!atmosphere.IsGone && ReferenceEquals(atmosphere.Object.Scene, Scenes.Active))
                    return atmosphere;
            return null;
        }
    }

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);
}
