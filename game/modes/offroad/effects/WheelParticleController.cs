using Tumble.Drawing;

namespace Hurtle.Modes.OffRoad;

/// <summary>What a wheel throws up: the more it slides the more dust, in the colour of its ground, and the faster it rolls the more splashes.</summary>
public sealed class WheelParticleController : Component
{
    /// <summary>Factors on the authored rate, and on the speed in m/s, for a wheel that slides fully; and the m/s at which it splashes fully.</summary>
    const float DustRate = 36, DustSpeed = 2.5f, SplashesFullyAt = 8;

    public sealed class ParticleContainer
    {
        public string surfaceTag = "";
        public Gradient gradient = new();
    }

    /// <summary>The effects for each ground. The first one plays until the ground is known.</summary>
    public ParticleContainer[] groundParticles = [];

    public WheelController? wheel;
    public ParticleSystem? groundParticle, waterSplashParticle;

    VehicleController? vehicle;
    Gradient? gradient;
    float noGroundTime;

    protected override void OnCreated()
    {
        vehicle = Object.InParents<VehicleController>();
        if (groundParticles.Length > 0)
            gradient = groundParticles[0].gradient;
    }

    protected override void OnFrame()
    {
        if (!Alive(wheel) || !Alive(vehicle))
            return;
        if (vehicle.Surface is { } surface)
            foreach (var ground in groundParticles)
                if (ground.surfaceTag == surface)
                {
                    gradient = ground.gradient;
                    break;
                }
        noGroundTime = wheel.IsGrounded ? 0 : noGroundTime + Clock.Delta;
        float stands = 1 - Math.Clamp(noGroundTime, 0, 1), slip = Math.Clamp(wheel.SidewaysSlide + wheel.ForwardSlide, 0, 1);
        if (Alive(waterSplashParticle))
            waterSplashParticle.RateFactor = stands * Math.Clamp(vehicle.Speed / SplashesFullyAt, 0, 1);
        if (Alive(groundParticle))
        {
            groundParticle.RateFactor = stands * slip * DustRate;
            groundParticle.speed = new Vector2(slip * DustSpeed * stands);
            groundParticle.startColours = gradient ?? groundParticle.startColours;
        }
        Transform.Rotation = wheel.NonTurningRotation;
    }
}
