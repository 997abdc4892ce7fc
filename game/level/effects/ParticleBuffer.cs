using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>
/// A fixed number of copies of one effect, handed out in turn: whoever needs one gets the oldest, whatever it still does. So no run ever
/// waits for an effect to be made.
/// </summary>
public sealed class ParticleBuffer : Component
{
    /// <summary>The effect that is copied; it is the first of the copies itself.</summary>
    public SceneObject? firstParticle;

    /// <summary>How many can be seen at the same time.</summary>
    public int particlesBufforCount = 100;

    /// <summary>How many particles a burst has if nobody says.</summary>
    public int singleEmitCount = 1;

    ParticleSystem[]? particleSystems;
    int bufferIndex;

    protected override void OnFirstFrame() => Fill();

    /// <summary>At its first frame, or earlier if somebody needs one earlier.</summary>
    ParticleSystem[] Fill()
    {
        if (particleSystems is not null)
            return particleSystems;
        int count = Alive(firstParticle) ? Math.Max(particlesBufforCount, 0) : 0;
        particleSystems = new ParticleSystem[count];
        for (int i = 0; i < count; i++)
        {
            var copy = i == 0 ? firstParticle! : firstParticle!.Clone(Object);
            copy.SetActive(false);
            particleSystems[i] = copy.Get<ParticleSystem>()!;
        }
        return particleSystems;
    }

    ParticleSystem? Next(Vector3 pos)
    {
        var all = Fill();
        if (all.Length == 0)
            return null;
        var next = all[bufferIndex];
        bufferIndex = (bufferIndex + 1) % all.Length;
        next.Object.SetActive(true);
        next.Transform.Position = pos;
        return next;
    }

    public void ShowParticle(Vector3 pos) => ShowParticle(pos, singleEmitCount);
    public void ShowParticle(Vector3 pos, int emitCount) => Next(pos)?.Emit(emitCount);

    /// <summary>Shows an effect in a colour of its own. The copy that plays it keeps that colour.</summary>
    public void ShowParticle(Vector3 pos, Colour colour)
    {
        if (Next(pos) is not { } system)
            return;
        system.StartColour = colour;
        system.Emit(singleEmitCount);
    }

    public void EnableEmission(Vector3 pos)
    {
        if (Next(pos) is { } system)
            system.IsEmitting = true;
    }

    public void DisableEmission()
    {
        foreach (var system in Fill())
            system.IsEmitting = false;
    }

    /// <param name="scaleFactor">At 1 the copy keeps the size of its last time.</param>
    public void PlayParticles(Vector3 pos, float scaleFactor = 1)
    {
        if (Next(pos) is not { } system)
            return;
        if (scaleFactor != 1)
            system.Transform.LocalScale = new Vector3(scaleFactor);
        Restart(system);
    }

    public void PlayParticles(Vector3 pos, Transform lookAt)
    {
        if (Next(pos) is not { } system)
            return;
        system.Transform.LookAt(lookAt.Position);
        Restart(system);
    }

    public void PlayParticles(Vector3 pos, Quaternion rotation)
    {
        if (Next(pos) is not { } system)
            return;
        system.Transform.Rotation = rotation;
        Restart(system);
    }

    static void Restart(ParticleSystem system)
    {
        system.Stop();
        system.Play();
    }

    public void StopParticles(bool clear)
    {
        foreach (var system in Fill())
        {
            if (!system.IsPlaying)
                continue;
            system.Stop();
            if (!clear)
                continue;
            system.Clear();
            system.Object.SetActive(false);
        }
    }
}
