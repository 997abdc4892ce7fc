/*
 * Gathers the values that the world's shaders share, laid out in memory as the shaders read them.
 * SetLamps, SetAir and SetSea each fill their own part and leave the rest as it was; the matrices,
 * Eye and NearShadows are set from outside.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tumble.Drawing;
using Tumble.Maths;

namespace Hurtle.Desktop.World;

/// <summary>The block "Scene" of the shaders: keep its order as in scene.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
struct SceneBlock
{
    public const uint Binding = 0;

    public Matrix4x4 ViewProjection, SunProjection;
    public Vector4 Eye, Sun, SunLight, Above, Below, NearShadows;
    public Vector4 SkyTop, SkyMiddle, SkyLow, Glow, Fog, FogRange;
    public Vector4 Land, LandStripe, Shore, Cliff, CliffStripe;
    public Vector4 Sea, SeaPatch, SeaShallow, ShoreMap;
    Four lampPlaces, lampWays, lampLights;

    /// <summary>
    /// Holds Lamp.Most vectors in place, as an ordinary array would put only a reference into the
    /// block.
    /// </summary>
    [InlineArray(Lamp.Most)]
    struct Four { Vector4 first; }

    /// <returns>Whether any is on.</returns>
    public bool SetLamps(Vector3 eye)
    {
        // Clears the lights of an earlier call, so that a slot left unfilled stays dark.
        lampLights = default;
        return Lamp.Nearest(eye, lampPlaces, lampWays, lampLights) > 0;
    }

    public void SetAir(Atmosphere air, Vector3 sunWay, Vector3 sunLight)
    {
        // Ratio to the standard daylight, channel by channel and after squaring: an ambient half
        // as bright gives 0.25.
        var daylight = Light(air.ambient) / Light(Atmosphere.Daylight);
        (Sun.X, Sun.Y, Sun.Z) = (-sunWay.X, -sunWay.Y, -sunWay.Z);
        (SunLight.X, SunLight.Y, SunLight.Z) = (sunLight.X, sunLight.Y, sunLight.Z);
        Above = Light(air.ambientAbove) * daylight with { W = 1 };
        Below = Light(air.ambientBelow) * daylight;
        (SkyTop, SkyMiddle, SkyLow, Glow) = (Light(air.skyTop), Light(air.skyMiddle), Light(air.horizon), Light(air.glow));
        // Unlike the other colours, fog goes in unsquared. Its W is 0 when there is none.
        Fog = air.fog.ToVector() with { W = air.hasFog ? 0.93f : 0 };
        // Start and inverse length: fog from 50 to 250 gives 50 and 0.005. The length counts as at
        // least 1, which avoids dividing by zero.
        FogRange = new Vector4(air.fogStart, 1 / MathF.Max(1, air.fogEnd - air.fogStart), 0, 0);
        (Land, LandStripe, Shore) = (Light(air.land), Light(air.landStripe), Light(air.shore));
        (Cliff, CliffStripe) = (Light(air.cliff), Light(air.cliffStripe));
    }

    public void SetSea(Sea? sea, Vector4 shoreMap)
    {
        const float Nowhere = -1e6f;
        // Without a sea only the shore map changes, its W far below any land; the sea's colours
        // keep their old values.
        ShoreMap = sea is null ? new Vector4(0, 0, 0, Nowhere) : shoreMap;
        if (sea is not null)
            (Sea, SeaPatch, SeaShallow) = (Light(sea.water), Light(sea.patches), Light(sea.shallows));
    }

    /// <summary>Colours as they add up in the shaders: squared.</summary>
    public static Vector4 Light(Colour colour) => new(colour.R * colour.R, colour.G * colour.G, colour.B * colour.B, 1);
}
