using Tumble.Drawing;

namespace Hurtle.Results;

/// <summary>Keeps firing the particle systems below it, one after another, each a little aside of its place.</summary>
public sealed class ResultPageParticleController : Component
{
    /// <summary>Seconds between two shots, more or less.</summary>
    public float particleShootDelay = 0.5f;

    /// <summary>How far aside a shot may go: twice this.</summary>
    public int deltaX = 5;

    /// <summary>Shows the particles on the page, and comes and goes with them.</summary>
    public SceneObject? renderTextureObject;

    List<(ParticleSystem System, Vector3 Place)>? particles;
    Routine? shooting;

    public void Enable()
    {
        particles ??= [.. from child in Object.Children let system = child.Get<ParticleSystem>() where system is not null select (system, child.Transform.LocalPosition)];
        Object.SetActive(true);
        shooting?.Stop();
        shooting = Run(ParticlesCor(particles));
        renderTextureObject.OrNull()?.SetActive(true);
    }

    public void Disable()
    {
        shooting?.Stop();
        Object.SetActive(false);
        renderTextureObject.OrNull()?.SetActive(false);
    }

    IEnumerator ParticlesCor(List<(ParticleSystem System, Vector3 Place)> shots)
    {
        yield return Wait.RealSeconds(particleShootDelay);
        if (shots.Count == 0)
        {
            EngineLog.Error("[Vesk] particles.Length==0 !", this);
            yield break;
        }
        while (true)
            foreach (var (system, place) in shots)
            {
                system.Transform.LocalPosition = place with { X = 2 * Dice.Whole(-deltaX, deltaX + 1) };
                system.Play();
                yield return Wait.RealSeconds(particleShootDelay * Dice.Real(0.5f, 1.5f));
            }
    }
}
