// Everything made of meshes. SLOTS: materials by slot. GROUND, XRAY, BONE, GLASS, FADED: other surfaces. GLOSS: something of it shines. LAMPS: some are on.
#include "world/shaders/scene.glsl"

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;    // w: the slot, and whether it has the thing's own colour
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 surface;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
layout(location = 7) in vec4 tint;
// Packed in fours: without a card, each four more cost a twentieth of a triangle's work.
out vec4 placeAndGlow, directionAndOpenness, shadowAndGloss, albedoAndMetal;
#if defined(GLASS) || defined(FADED)
out float cover;
#endif
uniform sampler2D slots;

void main() {
    vec4 p = vec4(position, 1.0);
    vec3 place = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
    vec3 direction = vec3(dot(cross(row1.xyz, row2.xyz), normal.xyz), dot(cross(row2.xyz, row0.xyz), normal.xyz), dot(cross(row0.xyz, row1.xyz), normal.xyz));
    vec4 albedo = colour;
    vec4 matter = surface;              // gloss, metal, glow, openness
    int slot = int(normal.w * 127.0 + 0.5);
#ifdef SLOTS
    ivec2 look = ivec2((slot & 15) * 2, int(tint.x + 0.5));
    vec4 scale = texelFetch(slots, look, 0), add = texelFetch(slots, look + ivec2(1, 0), 0);
    albedo = vec4(colour.rgb * scale.rgb + add.rgb, colour.a * scale.a);
    matter.z = min(matter.z + add.a, 1.0);
#else
    float share = tint.a >= 0.0 ? tint.a : slot >= 32 ? -tint.a : 0.0;
    albedo.rgb = mix(colour.rgb, tint.rgb, share);
#endif
#if defined(GLASS) || defined(FADED)
    cover = albedo.a;
#endif
#if defined(XRAY) && defined(SLOTS)
    matter.z = 0.0;
#elif defined(XRAY)
    matter.z = max(tint.a, 0.0);        // so far its tint takes the place of the usual blue, and it swells
    place += normalize(direction) * (0.055 * matter.z);
#endif
    albedoAndMetal = vec4(albedo.rgb * albedo.rgb, matter.y);
    placeAndGlow = vec4(place, matter.z);
    directionAndOpenness = vec4(direction, matter.w);
    shadowAndGloss = vec4((sunProjection * vec4(place, 1.0)).xyz * 0.5 + 0.5, matter.x);
    gl_Position = viewProjection * vec4(place, 1.0);
#ifdef BONE
    // As deep as if it lay outside the body, so that the body's skin doesn't hide it.
    vec4 outside = viewProjection * vec4(place + normalize(eye.xyz - place) * 0.35, 1.0);
    gl_Position.z = outside.z / outside.w * gl_Position.w;
#endif
}
#endif

#ifdef FRAGMENT
#include "world/shaders/shadow.glsl"
in vec4 placeAndGlow, directionAndOpenness, shadowAndGloss, albedoAndMetal;
#if defined(GLASS) || defined(FADED)
in float cover;
#endif
out vec4 shown;
uniform sampler2D pattern;              // r: borders of cells, g: soft noise, ba: its slope

#ifdef GROUND
// Sand at the water, rock where it is steep, and mown stripes of 10 m that show speed and distance.
vec3 landColour(vec3 place, vec3 normal) {
    vec4 near = texture(pattern, place.xz * 0.021);
    float wobble = near.g * 2.0 - 1.0, height = place.y - shoreMap.w + wobble * 0.8;
    float along = place.z * 0.05, blurred = max(fwidth(along), 1e-4);      // far away the stripes melt together
    vec3 grass = mix(land.rgb, landStripe.rgb, clamp((abs(fract(along) - 0.5) - 0.25) / blurred + 0.5, 0.0, 1.0));
    grass *= 0.93 + 0.14 * near.g;
    vec3 flat_ = mix(shore.rgb * mix(0.82, 1.0, smoothstep(0.3, 0.9, height)), grass, smoothstep(1.58, 1.70, height));
    vec3 rock = mix(cliff.rgb, cliffStripe.rgb, step(0.5, fract(place.y * 0.42 + wobble * 0.35)));
    return mix(rock, flat_, smoothstep(0.70, 0.74, normal.y + wobble * 0.05 + smoothstep(9.0, 14.0, height))) * albedoAndMetal.rgb;
}
#endif

void main() {
    vec3 place = placeAndGlow.xyz, N = normalize(directionAndOpenness.xyz), V = normalize(eye.xyz - place), base = albedoAndMetal.rgb;
    float glows = placeAndGlow.w, open = directionAndOpenness.w, gloss = shadowAndGloss.w, metal = albedoAndMetal.w;
#ifdef XRAY
    float rim = 1.0 - abs(dot(N, V));
    rim *= rim;
    float cover = 0.70 + 0.27 * rim;
    vec3 skin = mix(vec3(0.04, 0.03, 0.50) + base * 0.06, vec3(0.16, 0.24, 1.0), rim), tinted = base * mix(0.75, 1.0, rim) + 0.06 * rim;
    shown = vec4(sqrt(mix(skin, tinted, glows)) * cover, cover);
    return;
#endif
#ifdef GROUND
    base = landColour(place, N);
#endif
    float facing = dot(N, sun.xyz), sunny = max(facing, 0.0), lit = facing > 0.0 ? sunAt(shadowAndGloss.xyz, sunny) : 1.0;
    float up = N.y * 0.5 + 0.5;
    vec3 colour = base * (mix(below.rgb, above.rgb, up) * open + sunLight.rgb * (sunny * lit * (0.65 + 0.35 * open)));
#ifdef LAMPS
    colour += base * lampLight(place, N);
#endif
    float grazing = 1.0 - max(dot(N, V), 0.0);
#ifdef RIM
    float edge = grazing * grazing;
    colour += skyLow.rgb * 0.25 * (edge * edge * up * (0.35 + 0.65 * lit) * open) * (0.35 + 0.65 * base);
#endif
#ifdef GLOSS
    if (gloss > 0.5) {
        // Paint: the sky mirrored, a little from the front and much at the rim, and a spot of sun.
        vec3 R = reflect(-V, N), hue = mix(vec3(1.0), base * 1.6, metal);
        float shine = (gloss - 0.5) * 2.0;
        vec3 mirrored = R.y > 0.0 ? mix(skyLow.rgb, skyTop.rgb, min(R.y * 1.6, 1.0)) : skyLow.rgb * 0.28 + below.rgb * 0.25;
        colour = colour * (1.0 - metal * 0.6) + mirrored * hue * (shine * mix(0.07 + 0.60 * grazing * grazing * grazing, 0.7, metal) * (0.4 + 0.6 * open));
        float sharp = exp2(gloss * 9.0);
        colour += sunLight.rgb * hue * (pow(max(dot(R, sun.xyz), 0.0), sharp) * shine * lit * (0.25 + sharp * 0.006));
    }
#endif
    colour = inFog(tone(mix(colour, base * 2.2, glows)), place);
#if defined(GLASS) || defined(FADED)
    shown = vec4(colour * cover, cover);
#else
    shown = vec4(colour, 1.0);
#endif
}
#endif
