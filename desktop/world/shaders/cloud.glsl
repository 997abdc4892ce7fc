// One cloud of the panorama: a heap of soft balls, flat below, lit from where the sun stands.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
layout(location = 0) in vec4 cloud;     // way round and height in radians, size, seed
out vec2 spot;
flat out float seed, height;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    spot = corner * vec2(4.0, 2.2);
    seed = cloud.w;
    height = cloud.y;
    vec2 at = cloud.xy + spot * cloud.z * vec2(1.0 / cos(cloud.y), 1.0);
    gl_Position = vec4(at.x / 3.14159265 - 1.0, (at.y / 1.5707963 + 0.15) / 1.15 * 2.0 - 1.0, 0.0, 1.0);
}
#endif

#ifdef FRAGMENT
uniform vec3 shade, light;
in vec2 spot;
flat in float seed, height;
out vec4 shown;

float chance(float n) { return fract(sin(n * 12.9898 + seed * 78.233) * 43758.5453); }

void main() {
    float cover = 0.0, nearest = -1.0;
    vec3 N = vec3(0, 1, 0);
    for (int i = 0; i < 14; i++) {
        float k = float(i), along = chance(k) * 2.0 - 1.0;
        vec2 middle = vec2(along * 2.5, (1.0 - along * along) * 0.95 * chance(k + 40.0));
        float radius = 0.40 + 0.55 * (1.0 - abs(along)) * (0.5 + 0.5 * chance(k + 70.0));
        vec2 from = (spot - middle) / radius;
        float square = dot(from, from);
        if (square >= 1.0)
            continue;
        float bulge = sqrt(1.0 - square), depth = bulge * radius + radius * 0.3;
        float edge = smoothstep(0.0, 0.35, bulge);
        N = mix(N, vec3(from, bulge + 0.2), smoothstep(nearest - 0.22, nearest + 0.22, depth) * edge);
        nearest = max(nearest, mix(nearest, depth, edge));
        cover = max(cover, edge);
    }
    cover *= smoothstep(-0.46, -0.20, spot.y) * smoothstep(0.01, 0.07, height);
    N = normalize(N);
    float lit = smoothstep(-0.55, 0.55, N.y * 0.85 + N.z * 0.15 - 0.25 * smoothstep(0.5, -0.4, spot.y));
    vec3 colour = mix(shade, light, lit);
    colour = mix(colour, fog.rgb, 0.55 * smoothstep(0.35, 0.0, height));     // low clouds stand far away
    shown = vec4(colour * cover, cover);
}
#endif
