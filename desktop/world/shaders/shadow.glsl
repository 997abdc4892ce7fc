uniform sampler2DShadow shadows;

// How much of the sun reaches a place, given in the large square's coordinates. The map holds that below, and above it the small one of what is
// near, much finer and 0.75 as wide. Each reading is soft by itself: the card mixes four texels.
const float HEIGHT = 1.75;      // of the map, for a width of 1

float sunAt(vec3 at, float towardsSun) {
    vec2 fromMiddle = abs(at.xy - 0.5), near = at.xy * nearShadows.x + nearShadows.yz, fromNear = abs(near - 0.5);
    bool isNear = max(fromNear.x, fromNear.y) < 0.49;
    at.z -= (isNear ? nearShadows.w : above.w) * (2.0 - towardsSun);
    float edge = clamp((max(fromMiddle.x, fromMiddle.y) - 0.42) * 12.5, 0.0, 1.0);
    if (edge >= 1.0 || at.z > 1.0)
        return 1.0;
    at.xy = isNear ? vec2(near.x * 0.75, (near.y * 0.75 + 1.0) / HEIGHT) : vec2(at.x, at.y / HEIGHT);
#if SHADOW_TAPS == 1
    float lit = texture(shadows, at);
#elif SHADOW_TAPS == 4
    // Placed and weighed so that they make one smooth hill, three texels wide, whose steps don't show.
    vec2 texels = vec2(1.0, HEIGHT) / sun.w, first = floor(at.xy * texels + 0.5), rest = at.xy * texels + 0.5 - first;
    vec2 weightA = 3.0 - 2.0 * rest, weightB = 1.0 + 2.0 * rest;
    vec2 a = (first - 1.5 + (2.0 - rest) / weightA) / texels, b = (first + 0.5 + rest / weightB) / texels;
    float lit = (weightA.y * (weightA.x * texture(shadows, vec3(a, at.z)) + weightB.x * texture(shadows, vec3(b.x, a.y, at.z)))
        + weightB.y * (weightA.x * texture(shadows, vec3(a.x, b.y, at.z)) + weightB.x * texture(shadows, vec3(b, at.z)))) / 16.0;
#else
    float lit = 0.0;
    for (int x = -2; x <= 2; x++)
        for (int y = -2; y <= 2; y++)
            lit += texture(shadows, at + vec3(x, y / HEIGHT, 0) * (1.5 * sun.w));
    lit /= 25.0;
#endif
    return mix(lit, 1.0, edge);
}
