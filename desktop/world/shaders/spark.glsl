// Particles: squares that face the camera; their shapes are made here. What is written with opacity 0 adds light, with 1 it covers.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
layout(location = 0) in vec4 spark;     // place, size
layout(location = 1) in vec4 along;     // the way of a streak; w: turn
layout(location = 2) in vec4 colour;
layout(location = 3) in float look;
uniform vec3 right, up;
out vec2 spot;
out vec4 hue;
out vec3 place;
flat out int kind;

void main() {
    spot = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    vec3 x = right, y = up;
    float long_ = length(along.xyz);
    if (long_ > 0.0) {
        vec2 seen = vec2(dot(along.xyz, right), dot(along.xyz, up));
        float share = max(length(seen), 1e-4);
        seen /= share;
        y = (right * seen.x + up * seen.y) * (1.0 + share);
        x = right * seen.y - up * seen.x;
    }
    float c = cos(along.w), s = sin(along.w);
    vec2 turned = vec2(spot.x * c - spot.y * s, spot.x * s + spot.y * c);
    float away = distance(spark.xyz, eye.xyz), size = spark.w * clamp(away * 0.5 - 0.3, 0.0, 1.0);   // what flies into the lens doesn't fill the picture
    place = spark.xyz + (x * turned.x + y * turned.y) * size;
    hue = colour;
    kind = int(look + 0.5);
    gl_Position = viewProjection * vec4(place, 1.0);
    if (kind == 0 || kind == 4)
        hue.a *= 1.0 - 0.85 * smoothstep(0.1, 0.3, spark.w / away);   // spray and smoke from near would hide the player
    if (kind == 4) {
        // Smoke is as deep as its nearest point, so that the ground doesn't cut it off in a line.
        vec4 front = viewProjection * vec4(place + normalize(eye.xyz - place) * spark.w, 1.0);
        gl_Position.z = front.z / front.w * gl_Position.w;
    }
}
#endif

#ifdef FRAGMENT
uniform vec3 sunInView;
in vec2 spot;
in vec4 hue;
in vec3 place;
flat in int kind;
out vec4 shown;

void main() {
    float square = dot(spot, spot), cover = 0.0;
    vec3 colour = hue.rgb;
    if (kind == 1) {                            // glow
        float soft = max(1.0 - square, 0.0);
        shown = vec4(colour * (soft * soft * hue.a), 0.0);
        return;
    }
    if (kind == 2) {                            // confetti
        cover = abs(spot.x) > 0.75 || abs(spot.y) > 0.5 ? 0.0 : 1.0;
    } else if (kind == 3) {                     // spark
        cover = smoothstep(1.0, 0.6, square);
        colour = mix(colour, vec3(1.0), 0.6 * (1.0 - square));
    } else if (kind == 5) {                     // star
        float edge = 0.62 + 0.26 * cos(atan(spot.x, spot.y) * 5.0);
        cover = smoothstep(edge, edge - 0.12, sqrt(square));
    } else {                                    // ball and smoke
        if (square >= 1.0)
            discard;
        float bulge = sqrt(1.0 - square), lit = dot(vec3(spot, bulge), sunInView) * 0.5;
        if (kind == 0) {
            cover = smoothstep(0.0, 0.30, bulge);
            colour = mix(colour * vec3(1.0, 0.86, 0.80), colour, clamp(lit + 0.62, 0.0, 1.0));
        } else {
            cover = smoothstep(0.0, 0.55, bulge) * smoothstep(-1.0, -0.15, spot.y);   // no hard line where it meets the road
            colour = mix(colour * vec3(0.80, 0.86, 0.97), colour, clamp(lit + 0.5, 0.0, 1.0));
        }
    }
    cover *= hue.a;
    if (cover <= 0.0)
        discard;
    shown = vec4(inFog(colour, place) * cover, cover);
}
#endif
