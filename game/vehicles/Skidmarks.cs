using Tumble.Drawing;

namespace Hurtle.Vehicles;

/// <summary>All skid marks of a run: bands on the ground, made of cuts that are kept in a ring. The oldest vanish when it is full.</summary>
public sealed class Skidmarks : Component
{
    static Skidmarks? instance;

    /// <summary>The way out of the ground for marks that come without one.</summary>
    public Vector3 defaultUp = -Vector3.UnitY;

    /// <summary>How many cuts are kept.</summary>
    public int maxMarks = 1024;

    /// <summary>How wide the marks are in metres; none are made at 0.</summary>
    public float markWidth = 0.275f;

    /// <summary>How far the marks lie over the ground, in metres.</summary>
    public float groundOffset = 0.02f;

    /// <summary>Metres between two cuts of a band.</summary>
    public float minDistance = 0.1f;

    /// <summary>Lays all marks at the same height.</summary>
    public bool useFixedYPos;
    public float fixedYPos;

    MarkSection[] skidmarks = [];
    GroundMarks? bands;
    bool updated;

    /// <summary>A cut through a band: its middle, its edges, and the cut before it; -1 for the first.</summary>
    struct MarkSection
    {
        public Vector3 pos, posl, posr;
        public float intensity;
        public int lastIndex;
    }

    /// <summary>Cuts so far. The next one takes the place of this number in the ring.</summary>
    public int numMarks { get; private set; }

    public static Skidmarks? Instance
    {
        get
        {
            if (Alive(instance))
                return instance;
            instance = Find.First<Skidmarks>();
            if (instance is null)
                EngineLog.Error("[Vesk] Skidmarks not found!");
            return instance;
        }
    }

    protected override void OnCreated()
    {
        instance = this;
        skidmarks = new MarkSection[Math.Max(maxMarks, 1)];
        bands = Get<GroundMarks>() ?? Object.Add<GroundMarks>();
    }

    /// <summary>Goes on with a band, or begins one.</summary>
    /// <param name="intensity">0 is there but can't be seen, 1 is strongest.</param>
    /// <param name="lastIndex">What the band's last call gave; -1 begins a new one.</param>
    /// <returns>To be passed with the band's next mark; -1 if there was none.</returns>
    public int AddSkidMark(Vector3 pos, float intensity, int lastIndex) => Add(pos, defaultUp, intensity, lastIndex, minDistance);

    /// <summary>Adds a mark on ground that isn't level, however near the last mark is.</summary>
    /// <inheritdoc cref="AddSkidMark(Vector3, float, int)"/>
    public int AddSkidMark(Vector3 pos, Vector3 normal, float intensity, int lastIndex) => Add(pos, normal, intensity, lastIndex, 0);

    int Add(Vector3 pos, Vector3 normal, float intensity, int lastIndex, float apart)
    {
        if (intensity < 0 || markWidth <= 0)
            return -1;
        if (lastIndex >= numMarks)
            lastIndex = -1;   // from before they were cleared
        if (useFixedYPos)
            pos.Y = fixedYPos;
        pos += normal * groundOffset;
        ref var current = ref skidmarks[numMarks % skidmarks.Length];
        if (lastIndex != -1)
        {
            ref var last = ref skidmarks[lastIndex % skidmarks.Length];
            var way = pos - last.pos;
            if (way.Length() < apart)
                return lastIndex;
            var side = Vectors.Unit(Vector3.Cross(way, normal)) * (markWidth / 2);
            if (last.lastIndex == -1)
                (last.posl, last.posr) = (last.pos + side, last.pos - side);
            (current.posl, current.posr) = (pos + side, pos - side);
        }
        current.pos = pos;
        current.intensity = MathF.Min(intensity, 1);
        current.lastIndex = lastIndex;
        updated = true;
        return numMarks++;
    }

    protected override void OnLateFrame()
    {
        if (!updated || markWidth <= 0 || !Alive(bands))
            return;
        updated = false;
        bands.Clear();
        for (int i = 0; i < numMarks && i < skidmarks.Length; i++)
        {
            ref readonly var cut = ref skidmarks[i];
            if (cut.lastIndex == -1 || cut.lastIndex <= numMarks - skidmarks.Length)
                continue;
            ref readonly var last = ref skidmarks[cut.lastIndex % skidmarks.Length];
            if (cut.intensity > 0 || last.intensity > 0)
                bands.Add(last.posl, last.posr, cut.posl, cut.posr, last.intensity, cut.intensity);
        }
    }

    public void ClearSkidmarks()
    {
        numMarks = 0;
        Array.Clear(skidmarks);
        bands.OrNull()?.Clear();
    }
}
