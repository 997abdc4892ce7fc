// A picture much smaller and quite out of focus: a tiny copy of it, made larger again softly. Four taps weigh sixteen of its pixels.
#include "gl/whole.glsl"

#ifdef FRAGMENT
out vec4 colour;

uniform sampler2D sharp;

void main() {
    vec2 whole = vec2(textureSize(sharp, 0));
    float column = min(whole.x, ceil(whole.y * 0.5625));     // a wide picture is as soft as a narrow one
    float level = floor(log2(column / 30.0));
    vec2 size = vec2(textureSize(sharp, int(level)));
    vec2 at = spot * size - 0.5, f = fract(at), g = 1.0 - f;
    at -= f;
    vec2 w0 = g * g * g, w1 = 4.0 - 3.0 * f * f * (2.0 - f), w3 = f * f * f, w2 = 6.0 - w0 - w1 - w3;
    vec2 a = w0 + w1, b = w2 + w3;
    vec2 p0 = (at + w1 / a - 0.5) / size, p1 = (at + w3 / b + 1.5) / size;
    colour = (textureLod(sharp, p0, level) * a.x * a.y + textureLod(sharp, vec2(p1.x, p0.y), level) * b.x * a.y
        + textureLod(sharp, vec2(p0.x, p1.y), level) * a.x * b.y + textureLod(sharp, p1, level) * b.x * b.y) / 36.0;
}
#endif
