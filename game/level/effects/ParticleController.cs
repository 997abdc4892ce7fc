namespace Hurtle.Levels;

/// <summary>Plays all short effects of a run from copies that were made before it: sparks, hits, splashes, debris.</summary>
public sealed class ParticleController : SceneSingleton<ParticleController>
{
    /// <summary>The kinds of effects. Content knows them by their numbers.</summary>
    public enum Type
    {
        /// <summary>Where a vehicle scrapes along something.</summary>
        sparkles = 0,

        /// <summary>A fountain at the finish.</summary>
        finishParticle = 1,

        /// <summary>A vehicle blows up.</summary>
        destroyParticles = 2,

        /// <summary>A side-view car hits something.</summary>
        hitParticles = 3,
        shredderParticles = 4,

        /// <summary>A vehicle bursts through a wall.</summary>
        explosionWall = 5,
        splashWater = 6,
    }

    /// <summary>One for each type, in their order. A type without one isn't shown.</summary>
    public ParticleBuffer?[] particleBuffers = [];

    float lastShowTime = float.NegativeInfinity;

    ParticleBuffer? this[Type type] => (uint)type < (uint)particleBuffers.Length ? particleBuffers[(int)type].OrNull() : null;

    public void ShowParticle(Vector3 pos, Type type) => this[type]?.ShowParticle(pos);

    /// <param name="colour">Null for its own.</param>
    public void ShowParticle(Vector3 pos, Type type, Colour? colour)
    {
        if (colour is { } other)
            this[type]?.ShowParticle(pos, other);
        else
            ShowParticle(pos, type);
    }

    public void ShowParticle(Vector3 pos, Type type, int emitCount) => this[type]?.ShowParticle(pos, emitCount);

    /// <param name="minInterval">Seconds of game time since the last effect that was shown this way, of whatever type.</param>
    public void ShowParticle(Vector3 pos, Type type, int emitCount, float minInterval)
    {
        if (Clock.Now < lastShowTime + minInterval)
            return;
        lastShowTime = Clock.Now;
        ShowParticle(pos, type, emitCount);
    }

    /// <summary>Begins a steady stream of an effect.</summary>
    public void EnableEmission(Vector3 pos, Type type) => this[type]?.EnableEmission(pos);

    /// <summary>Ends all streams of the type.</summary>
    public void DisableEmission(Type type) => this[type]?.DisableEmission();

    public void PlayParticles(Vector3 pos, Type type, float scaleFactor = 1) => this[type]?.PlayParticles(pos, scaleFactor);
    public void PlayParticles(Vector3 pos, Type type, Transform lookAt) => this[type]?.PlayParticles(pos, lookAt);
    public void PlayParticles(Vector3 pos, Quaternion rotation, Type type) => this[type]?.PlayParticles(pos, rotation);

    /// <param name="clear">Also takes away what flies already.</param>
    public void StopParticles(Type type, bool clear) => this[type]?.StopParticles(clear);
}
