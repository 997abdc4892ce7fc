// What a high window has above and below the game: the world goes on there as in a mirror, out of focus and in the dusk.
#include "gl/whole.glsl"

#ifdef FRAGMENT
uniform sampler2D soft;
uniform vec4 area;   // of the game in the window: left, bottom, width, height
out vec4 colour;

const vec3 ink = vec3(0.118, 0.090, 0.278);
const float stretch = 0.15;   // only what lies along the game's edges is mirrored: a second car beside it would draw the eye

void main() {
    vec2 place = (gl_FragCoord.xy - area.xy) / area.zw, edge = clamp(place, 0.0, 1.0), away = abs(place - edge);
    vec2 inwards = edge + (edge - place) * stretch;
    float light = 0.5 * exp(-0.7 * (away.x + away.y));
    colour = vec4(mix(ink, texture(soft, inwards).rgb, light), 1.0);
}
#endif
