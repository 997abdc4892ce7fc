using Tumble.Drawing;

namespace Hurtle.Modes.MatchRace;

/// <summary>What a terrain throws up behind a wheel of the player's form, as long as he is on it.</summary>
public sealed class ChunkParticles : Component
{
    /// <summary>The particles; if none are named, those of the same object.</summary>
    public ParticleSystem? particles;

    /// <summary>How much comes, by the form's share of the full speed. By itself: the slower, the more.</summary>
    public bool useSpeedMultiplier;
    public Curve speedMultiplierFactor = Curve.Linear(0, 1, 1, 0);

    /// <summary>The wheel that it follows; -1 for none.</summary>
    public int wheelIndex = -1;

    /// <summary>So many particles come at once where a form drops in that has no business here.</summary>
    public int splash = 16;

    bool inited;
    int ignoreFrames;

    protected override void OnCreated() => Init();

    void Init()
    {
        if (inited)
            return;
        inited = true;
        particles ??= Get<ParticleSystem>();
        if (particles is null)
            return;
        particles.playsAtOnce = false;
        particles.IsEmitting = false;
    }

    /// <param name="ignoreMove">The form has only just come: the spray waits until it stands in its place.</param>
    public void Enable(CarType car, float speedMultiplier, bool ignoreMove)
    {
        Init();
        if (particles is null)
            return;
        if (ignoreMove)
        {
            ignoreFrames = 2;
            particles.IsEmitting = false;
        }
        particles.RateFactor = useSpeedMultiplier ? Math.Clamp(speedMultiplierFactor.At(speedMultiplier), 0, 1) : 1;
        if (Follows(car))
            particles.Transform.Position = car.GetWheelParticlePos(wheelIndex);
    }

    public void UpdateParticles(CarType car)
    {
        if (ignoreFrames > 0)
        {
            ignoreFrames--;
            return;
        }
        if (!Follows(car) || particles is null)
            return;
        particles.Transform.Position = car.GetWheelParticlePos(wheelIndex);
        if (!particles.IsPlaying)
            particles.Play();
        if (!particles.IsEmitting)
            particles.IsEmitting = true;
    }

    public void Splash() => particles?.Emit(splash);

    public void Disable()
    {
        Init();
        if (particles is not null)
            particles.IsEmitting = false;
    }

    bool Follows(CarType car) => wheelIndex >= 0 && wheelIndex < car.WheelTrans.Count;
}
