// What all shaders of the world share: one light for everything. Colours are squared while light adds up; tone() takes the root again.
layout(std140) uniform Scene {
    mat4 viewProjection, sunProjection;
    vec4 eye;            // w: seconds
    vec4 sun;            // the way to it; w: 1 / width of the shadow map
    vec4 sunLight;
    vec4 above, below;   // light from the sky and back from the ground; w of above: the shadow's bias
    vec4 nearShadows;    // the small square of finer shadows in the large one: how many times as fine, where it begins; w: its bias
    vec4 skyTop, skyMiddle, skyLow, glow;
    vec4 fog;            // w: how much of far things it takes at most
    vec4 fogRange;       // start, 1 / length
    vec4 land, landStripe, shore, cliff, cliffStripe;
    vec4 sea, seaPatch, seaShallow;
    vec4 shoreMap;       // x and z of its corner, 1 / size in metres; w: the sea's height
    vec4 lampPlaces[4];  // w: 1 / range
    vec4 lampWays[4];    // where its cone looks; w: the cosine at its edge
    vec4 lampLights[4];
};

// What the lamps add at a place whose surface looks along the normal. Those that are off are black: a loop of another length would be another
// shader without a card, made ready while somebody plays.
vec3 lampLight(vec3 place, vec3 normal) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        vec3 way = lampPlaces[i].xyz - place;
        float far = length(way), left = max(1.0 - far * lampPlaces[i].w, 0.0);
        way /= max(far, 0.001);
        float cone = smoothstep(lampWays[i].w, lampWays[i].w + 0.08, -dot(way, lampWays[i].xyz));
        sum += lampLights[i].rgb * (left * left * cone * (0.25 + 0.75 * max(dot(normal, way), 0.0)));
    }
    return sum;
}

// The sky without clouds, seen in a direction. Reflections use it too.
vec3 air(vec3 way) {
    float height = max(way.y, 0.0);
    vec3 colour = mix(mix(skyLow.rgb, skyMiddle.rgb, smoothstep(0.0, 0.26, height)), skyTop.rgb, smoothstep(0.16, 0.85, height));
    float near = max(dot(way, sun.xyz), 0.0), near2 = near * near, near8 = near2 * near2 * near2 * near2;
    return colour + glow.rgb * (near8 * 0.30 + near8 * near8 * near8 * near8 * 0.35);
}

// Toy colours stay full: only highlights roll off towards white.
vec3 tone(vec3 colour) {
    float most = max(colour.r, max(colour.g, colour.b));
    if (most > 0.80) {
        float held = 1.0 - 0.04 / (most - 0.60);
        colour = mix(colour * (held / most), vec3(held), min((most - held) * 0.05, 1.0));
    }
    return sqrt(colour);
}

// After tone(): what is far away melts into the air, whatever its colour.
vec3 inFog(vec3 colour, vec3 place) {
    float share = clamp((distance(place, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    return mix(colour, fog.rgb, share * fog.w);
}
