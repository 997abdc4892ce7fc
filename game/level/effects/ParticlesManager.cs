using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>What a hit on ground, water or lava throws up, and the jets at the ramp, which come with its track.</summary>
public sealed class ParticlesManager : SceneSingleton<ParticlesManager>
{
    /// <summary>Effects that play as the vehicle comes to the ramp.</summary>
    public ParticleSystem?[] rampParticles = [];

    /// <summary>Effects that are copied to where something hits.</summary>
    public SceneObject? hitGroundParticle, hitWaterParticle, hitLavaParticle;

    float groundParticleTime;

    public void PlayRampParticles()
    {
        foreach (var system in rampParticles)
            system.OrNull()?.Play();
    }

    /// <param name="interval">Real seconds until the next one; 0 shows every hit.</param>
    public void ShowHitGroundParticles(Vector3 pos, Quaternion rotation, float interval)
    {
        if (!Alive(hitGroundParticle) || interval != 0 && Clock.Real <= groundParticleTime)
            return;
        var effect = hitGroundParticle.Clone();
        effect.Transform.Place(pos, rotation);
        effect.SetActive(true);
        groundParticleTime = Clock.Real + interval;
    }
}
