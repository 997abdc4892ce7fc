// A flat picture in the world.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
uniform mat4 pose;
out vec2 spot;
out vec3 place;

void main() {
    spot = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    place = (pose * vec4(spot, 0.0, 1.0)).xyz;
    gl_Position = viewProjection * vec4(place, 1.0);
}
#endif

#ifdef FRAGMENT
uniform sampler2D picture;
uniform vec4 tint, part;
uniform float arc, isUpright;
in vec2 spot;
in vec3 place;
out vec4 shown;

void main() {
    if (arc > 0.0 && mod(degrees(atan(spot.x - 0.5, spot.y - 0.5)), 360.0) >= 360.0 - arc)
        discard;
    vec2 at = spot * part.zw + part.xy;
    vec4 colour = texture(picture, vec2(at.x, mix(at.y, 1.0 - at.y, isUpright))) * vec4(tint.rgb * tint.a, tint.a);   // its colours are multiplied by opacity
    if (colour.a < 0.004)
        discard;
    shown = vec4(inFog(colour.rgb / colour.a, place) * colour.a, colour.a);
}
#endif
