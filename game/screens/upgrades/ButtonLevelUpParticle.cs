using Tumble.UI;

namespace Hurtle;

/// <summary>Sparks and a white flash over a button.</summary>
public sealed class ButtonLevelUpParticle : Component
{
    /// <summary>The flash.</summary>
    public Image? whitePlane;

    /// <summary>Fly from the middle, each to its own place.</summary>
    public List<Transform> particles = [];
    public List<Vector3> particleLocalTargetPos = [];

    public float lerpSpeed = 2;

    Colour bright;
    float factor;
    bool isReady;

    protected override void OnCreated() => Init();

    void Init()
    {
        if (isReady)
            return;
        isReady = true;
        bright = Alive(whitePlane) ? whitePlane.colour : Colour.White;
        Object.SetActive(false);
    }

    public void Show()
    {
        Init();
        factor = 0;
        foreach (var particle in particles)
        {
            particle.LocalPosition = Vector3.Zero;
            SetColour(particle, bright);
        }
        if (Alive(whitePlane))
            whitePlane.colour = bright;
        Object.SetActive(true);
    }

    protected override void OnFrame()
    {
        for (int i = 0; i < particles.Count && i < particleLocalTargetPos.Count; i++)
        {
            particles[i].LocalPosition = Ease.Mix(particles[i].LocalPosition, particleLocalTargetPos[i], lerpSpeed * Clock.Delta);
            SetColour(particles[i], bright.WithAlpha(bright.A * (1 - Math.Clamp(factor - 0.5f, 0, 1))));
        }
        factor += lerpSpeed * 0.5f * Clock.Delta;
        if (Alive(whitePlane))
            whitePlane.colour = bright.WithAlpha(bright.A * (1 - Math.Clamp(factor, 0, 1)));
        if (factor > 1.5f)
            Object.SetActive(false);
    }

    static void SetColour(Transform particle, Colour colour)
    {
        if (particle.Object.Get<Graphic>() is { } graphic)
            graphic.colour = colour;
    }
}
