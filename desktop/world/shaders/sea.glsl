// Flat toy water: clear colour with darker patches that drift, foam round whatever stands in it, the sky at flat angles.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
out vec3 place, inShadowMap;
uniform float reach;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    place = vec3(eye.x + corner.x * reach, shoreMap.w, eye.z + corner.y * reach);
    inShadowMap = (sunProjection * vec4(place, 1.0)).xyz * 0.5 + 0.5;
    gl_Position = viewProjection * vec4(place, 1.0);
}
#endif

#ifdef FRAGMENT
#include "world/shaders/shadow.glsl"
in vec3 place, inShadowMap;
out vec4 shown;
uniform sampler2D pattern;              // r: borders of cells, g: soft noise, ba: its slope
uniform sampler2D shoreDistance;        // 0 at what stands in the water, 1 from 8 m on
uniform vec2 drift;

void main() {
    vec3 toEye = eye.xyz - place;
    float far = length(toEye), time = eye.w;    // it begins anew after 1000 s: all that moves by it has come round by then
    vec3 V = toEye / far;
    vec2 at = place.xz + drift;
    vec4 small = texture(pattern, at * vec2(0.0171, 0.0597) + vec2(time * 0.004, time * 0.003));
    vec4 large = texture(pattern, at.yx * vec2(0.0231, 0.0083) + vec2(-time * 0.002, time * 0.001));
    float lit = sunAt(inShadowMap, 1.0);
    float shoreFar = texture(shoreDistance, (place.xz - shoreMap.xy) * shoreMap.z).r * 8.0;

    float soft = 0.008 + far * 0.00012;
    float patch_ = smoothstep(-soft, soft, large.g * 0.55 + small.g * 0.45 - 0.585);
    vec3 colour = mix(sea.rgb, seaPatch.rgb, patch_);
    colour = mix(colour, seaShallow.rgb, 0.85 * exp2(-shoreFar * 0.6)) * (0.62 + 0.42 * lit);

    // A mirror at flat angles, broken by the waves' slope.
    vec2 slope = (small.ba + large.ba - 1.0) * 0.30;
    vec3 N = normalize(vec3(slope.x, 1.0, slope.y));
    float flat_ = 1.0 - max(dot(N, V), 0.0);
    flat_ *= flat_;
    vec3 R = reflect(-V, N);
    R.y = abs(R.y);
    colour = mix(colour, air(R), 0.02 + 0.50 * flat_ * flat_);
    colour += sunLight.rgb * pow(max(dot(R, sun.xyz), 0.0), 180.0) * 1.2 * lit;

    // Two rings of foam: one at the edge, one that breathes round it.
    float edge = shoreFar + (small.g - 0.5) * 0.9;
    float foam = smoothstep(0.42, 0.30, edge) + 0.7 * smoothstep(0.13, 0.05, abs(edge - 1.05 - 0.22 * sin(time * 0.898495)));
    colour = mix(colour, vec3(0.94, 0.99, 1.0) * (0.62 + 0.48 * lit), clamp(foam, 0.0, 1.0) * 0.9);
    shown = vec4(inFog(tone(colour), place), 1.0);
}
#endif
