using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Levels;

/// <summary>Lets its particles come from a press of the screen until it is let go.</summary>
public sealed class ParticlesOnInput : Component
{
    List<ParticleSystem> particles = [];

    protected override void OnFirstFrame()
    {
        particles = Object.AllInChildren<ParticleSystem>(inactiveToo: true);
        Emit(false);
    }

    protected override void OnFrame()
    {
        if (Controls.PointerReleased)
            Emit(false);
        else if (Controls.PointerPressed)
            Emit(true);
    }

    void Emit(bool emits)
    {
        foreach (var system in particles)
            system.IsEmitting = emits;
    }
}
