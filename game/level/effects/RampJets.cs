using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>The jets at a ramp's end, which play as the vehicle comes. <see cref="ParticlesManager"/> has those of the track that came last.</summary>
public sealed class RampJets : Component
{
    public ParticleSystem?[] jets = [];

    protected override void OnFirstFrame() => ParticlesManager.Instance?.rampParticles = jets;
}
