// Flat coloured triangles: trails, lines, marks on the ground.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 colour;
out vec4 hue;
out vec3 place;

void main() {
    hue = colour;
    place = position;
    gl_Position = viewProjection * vec4(position, 1.0);
}
#endif

#ifdef FRAGMENT
in vec4 hue;
in vec3 place;
out vec4 shown;

void main() {
    shown = vec4(inFog(hue.rgb, place) * hue.a, hue.a);
}
#endif
