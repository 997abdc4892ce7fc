using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>From where particles start, and which way: along the object's z unless said otherwise.</summary>
public enum EmitterShape { Cone, Ball, Box, Ring }

/// <summary>Particles that all come at one moment.</summary>
public sealed class Burst
{
    /// <summary>Seconds after the system began to play, or began anew.</summary>
    public float time;

    public int count = 10;

    /// <summary>How often it comes, and the seconds between two times.</summary>
    public int cycles = 1;

    public float interval = 0.1f;
}

/// <summary>
/// A fountain of small things: smoke, sparks, confetti, flames. It goes on in game time. Pairs of numbers are ranges from which each
/// particle draws its own value.
/// </summary>
public sealed partial class ParticleSystem : Component
{
    public ParticleLook look;

    /// <summary>Particles a second.</summary>
    public float rate = 10;

    /// <summary>Particles for each metre that the object moves.</summary>
    public float ratePerMetre;

    public Burst[] bursts = [];

    /// <summary>Seconds from the first particle to the last, or until it begins anew.</summary>
    public float duration = 1;

    public bool repeats = true;

    /// <summary>Plays as soon as its object is active.</summary>
    public bool playsAtOnce = true;

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 lifetime = new(1, 1);

    /// <summary>Metres a second at the start.</summary>
    public Vector2 speed = new(1, 1);

    /// <summary>Metres from the middle of a particle to its edge.</summary>
    public Vector2 size = new(0.2f, 0.2f);

    /// <summary>How large it is along its life, times its size.</summary>
    public Curve sizeOverLife = Curve.Constant(1);

    /// <summary>Each particle starts in one of these colours.</summary>
    public Gradient startColours = new();

    /// <summary>Multiplies the start colour along a particle's life.</summary>
    public Gradient colourOverLife = new();

    /// <summary>How much of the world's gravity pulls; smoke has a little less than none.</summary>
    public float gravity;

    /// <summary>The part of its speed that air takes in a second.</summary>
    public float drag;

    /// <summary>Degrees a second that it turns, either way.</summary>
    public float spin;

    public EmitterShape shape;

    /// <summary>Degrees by which the ways spread in a cone.</summary>
    public float angle = 15;

    /// <summary>Metres from the object to where particles start, at most: of cone, ball and ring.</summary>
    public float radius;

    /// <summary>The box in which particles start, in metres.</summary>
    public Vector3 box = Vector3.One;

    /// <summary>Particles stay in the world when the object moves on; else they move with it.</summary>
    public bool staysInWorld = true;

    /// <summary>So many particles are alive at the most.</summary>
    public int most = 1000;

    static readonly List<ParticleSystem> on = [], family = [];
    static int made;

    readonly Random chance = new(made++);
    readonly Particles particles = new();
    float playedFor, owed, owedPerMetre;
    Vector3 lastPlace;
    bool isPlaying, isEmitting = true;

    static ParticleSystem() => Loop.WasReset += () =>
    {
        on.Clear();
        made = 0;
    };

    internal static List<ParticleSystem> On => on;

    /// <summary>The system makes particles, or the last ones that it made are still alive.</summary>
    public bool IsPlaying => isPlaying || Count > 0;

    /// <summary>Lets particles come while it plays. Those that live aren't touched.</summary>
    [Stored]
    public bool IsEmitting
    {
        get => isEmitting;
        set
        {
            if (value && !isEmitting)
                lastPlace = Transform.Position;   // it may have been put elsewhere meanwhile
            isEmitting = value;
        }
    }

    /// <summary>Multiplies both rates: particles a second, and a metre.</summary>
    public float RateFactor { get; set; } = 1;

    public int Count => particles.Count;

    /// <summary>The one colour in which particles start from now on.</summary>
    public Colour StartColour
    {
        get => startColours.At(0);
        set => startColours = new Gradient((0, value));
    }

    /// <summary>Starts, or goes on; one that has ended begins anew.</summary>
    public void Play(bool withChildren = true)
    {
        if (withChildren)
        {
            ForAll(static system => system.Play(withChildren: false));
            return;
        }
        if (isPlaying)
            return;
        isPlaying = true;
        playedFor = owed = owedPerMetre = 0;
        lastPlace = Transform.Position;
    }

    /// <summary>No more particles come; those that live finish their way.</summary>
    public void Stop(bool withChildren = true)
    {
        isPlaying = false;
        if (withChildren)
            ForAll(static system => system.isPlaying = false);
    }

    /// <summary>Takes all particles away at once.</summary>
    public void Clear(bool withChildren = true)
    {
        particles.Clear();
        if (withChildren)
            ForAll(static system => system.particles.Clear());
    }

    void ForAll(Action<ParticleSystem> call)
    {
        family.Clear();
        Object.AllInChildren(family, inactiveToo: true);
        foreach (var system in family)
            call(system);
        family.Clear();
    }

    /// <summary>Lets so many come now, whether it plays or not.</summary>
    public void Emit(int number) => Emit(number, Transform.Position);

    public void Emit(int number, Vector3 at)
    {
        for (int i = 0; i < number; i++)
            Start(at);
    }

    protected internal override void OnEnabled()
    {
        on.Add(this);
        lastPlace = Transform.Position;
        if (playsAtOnce)
            Play(withChildren: false);
    }

    protected internal override void OnDisabled()
    {
        on.Remove(this);
        isPlaying = false;
        particles.Clear();
    }

    protected internal override void OnLateFrame()
    {
        float delta = Clock.Delta;
        particles.Move(delta, gravity, drag);
        if (isPlaying && delta > 0)
            EmitWhatIsDue(delta);
        lastPlace = Transform.Position;
    }

    internal void Write(EffectList into) => particles.Write(into, this, staysInWorld ? null : Transform);
}
