using Tumble.Drawing;

namespace Hurtle.Ragdolls;

/// <summary>What a hero trails through the air.</summary>
public sealed partial class RagdollController
{
    /// <summary>Particles that begin a little after the start, and others that come while the screen is held in flight.</summary>
    public ParticleSystem[] particlesAfterJump = [], particlesOnInput = [];

    public void SetInputParticles(bool state) => effects.ShowHold(state);
}

/// <summary>His trails and particles, which emit only at their time.</summary>
sealed class HeroEffects(RagdollController hero)
{
    List<Trail> trails = [];
    bool? showsHold;

    static bool AreTrailsShown => QualityManager.HqEnabledStatic && !DebugController.GetDebugValue(DebugValueType.MARKETING_BUILD);

    public void SetUp()
    {
        trails = hero.Object.AllInChildren<Trail>();
        EmitTrails(false);
        Emit(hero.particlesAfterJump, false);
        Emit(hero.particlesOnInput, false);
    }

    public void Begin()
    {
        Emit(hero.particlesAfterJump, true);
        if (AreTrailsShown)
            EmitTrails(true);
    }

    public void ShowHold(bool state)
    {
        if (state == showsHold)
            return;
        showsHold = state;
        Emit(hero.particlesOnInput, state);
    }

    /// <summary>Leaves his trails in the air where he begins to tumble.</summary>
    public void LeaveTrails()
    {
        if (AreTrailsShown)
            foreach (var trail in trails)
                trail.Object.SetParent(null);
    }

    void EmitTrails(bool state)
    {
        foreach (var trail in trails)
            trail.IsEmitting = state;
    }

    static void Emit(ParticleSystem[] systems, bool state)
    {
        foreach (var system in systems)
            system.IsEmitting = state;
    }
}
