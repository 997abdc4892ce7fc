using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Sparks that fly from the middle of a button, and a white flash over it.</summary>
public sealed class ButtonLevelUpParticle : Component
{
    /// <summary>The flash takes until 1; then the sparks go, too.</summary>
    const float End = 1.5f;

    /// <summary>The flash, and others that fade with it in their own colours.</summary>
    public Graphic whitePlane = null!;
    public Graphic[] whitePlanesTab = [];

    /// <summary>Pieces that fly each to its own place, and may turn on the way.</summary>
    public Transform[] particles = [];
    public Vector3[] particleLocalTargetPos = [];
    public bool useRotation;
    public Vector3[] particleLocalTargetRot = [];

    /// <summary>How fast they get there; the flash lasts half as many parts of a second.</summary>
    public float lerpSpeed = 2;

    Graphic?[] images = [];
    Colour bright;
    float factor = End;

    protected override void OnCreated()
    {
        images = Array.ConvertAll(particles, particle => particle.Object.Get<Graphic>());
        bright = whitePlane.colour;
        Object.SetActive(factor < End);   // who shows it may be the one who wakes it
    }

    public void Show()
    {
        factor = 0;
        Object.SetActive(true);
        foreach (var particle in particles)
        {
            particle.LocalPosition = Vector3.Zero;
            if (useRotation)
                particle.LocalRotation = Quaternion.Identity;
        }
        Fade(images, 1);
        whitePlane.colour = bright;
    }

    protected override void OnFrame()
    {
        float way = Math.Clamp(lerpSpeed * Clock.Delta, 0, 1);
        for (int i = 0; i < particles.Length; i++)
        {
            particles[i].LocalPosition = Ease.Mix(particles[i].LocalPosition, particleLocalTargetPos[i], way);
            if (useRotation)
                particles[i].LocalRotation = Ease.Mix(particles[i].LocalRotation, Angles.ToTurn(particleLocalTargetRot[i]), way);
        }
        factor += lerpSpeed * 0.5f * Clock.Delta;
        whitePlane.colour = bright.WithAlpha(bright.A * (1 - Math.Clamp(factor, 0, 1)));
        foreach (var plane in whitePlanesTab)
            plane.colour = plane.colour.WithAlpha(whitePlane.colour.A);
        Fade(images, 1 - Math.Clamp(factor - 0.5f, 0, 1));
        if (factor > End)
            Object.SetActive(false);
    }

    void Fade(Graphic?[] graphics, float alpha)
    {
        foreach (var graphic in graphics)
            if (Alive(graphic))
                graphic.colour = graphic.colour.WithAlpha(alpha);
    }
}
