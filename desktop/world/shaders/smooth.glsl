// Softens jagged edges: close to four samples a pixel, at a tenth of their cost. SHARPEN: and lifts what stands out from its neighbours.
#include "gl/whole.glsl"

#ifdef FRAGMENT
uniform sampler2D picture;
uniform vec2 pixel;
out vec4 shown;

float bright(vec3 colour) { return dot(colour, vec3(0.30, 0.59, 0.11)); }

#ifdef SHARPEN
vec3 crisp(vec3 colour, float around, float low, float high) {
    float own = bright(colour);
    return colour * (clamp(own + (own - around) * 0.35, low, high) / max(own, 0.01));
}
#else
#define crisp(colour, around, low, high) colour
#endif

void main() {
    ivec2 here = ivec2(spot / pixel), before = max(here - 1, ivec2(0)), after = min(here + 1, textureSize(picture, 0) - 1);
    vec3 centre = texelFetch(picture, here, 0).rgb;
    vec3 up = texelFetch(picture, ivec2(here.x, after.y), 0).rgb, down = texelFetch(picture, ivec2(here.x, before.y), 0).rgb;
    vec3 right = texelFetch(picture, ivec2(after.x, here.y), 0).rgb, left = texelFetch(picture, ivec2(before.x, here.y), 0).rgb;
    float middle = bright(centre), north = bright(up), south = bright(down), east = bright(right), west = bright(left);
    float high = max(middle, max(max(north, south), max(east, west))), low = min(middle, min(min(north, south), min(east, west)));
    vec3 soft = centre;
    if (high - low >= max(0.08, high * 0.20)) {
        vec2 along = vec2(north - south, west - east);
        float steep = length(along);
        along = steep > 1e-4 ? along / steep : vec2(0);
        // Half a pixel to either side along the edge: mixed from what is known. One and a half: looked up.
        vec2 share = abs(along) * 0.5;
        vec3 near = mix(centre, (right + left) * 0.5, share.x) * (1.0 - share.y) + (up + down) * (0.5 * share.y);
#ifdef SHARPEN
        soft = near;        // stretching softens what is left of the steps
#else
        along *= pixel * 1.5;
        vec3 wide = near * 0.5 + (texture(picture, spot + along).rgb + texture(picture, spot - along).rgb) * 0.25;
        float mixed = bright(wide);
        soft = mixed < low || mixed > high ? near : wide;
#endif
    }
    shown = vec4(crisp(soft, (north + south + east + west) * 0.25, low, high), 1.0);
}
#endif
