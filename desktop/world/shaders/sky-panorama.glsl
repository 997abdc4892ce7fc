// Draws the sky all round into one long picture: x is the way round, y the height from a little below the horizon to straight up.
#include "world/shaders/scene.glsl"
#include "gl/whole.glsl"

#ifdef FRAGMENT
out vec4 shown;

void main() {
    float round = spot.x * 6.2831853, height = (spot.y * 1.15 - 0.15) * 1.5707963;
    vec3 way = vec3(sin(round) * cos(height), sin(height), cos(round) * cos(height));
    vec3 colour = air(way) + sunLight.rgb * smoothstep(0.9990, 0.9994, dot(way, sun.xyz)) * 1.6;
    // At the horizon the sky is what far things melt into.
    shown = vec4(mix(fog.rgb, sqrt(min(colour, 1.0)), smoothstep(-0.01, 0.06, way.y)), 1.0);
}
#endif
