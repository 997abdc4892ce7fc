uniform sampler2DShadow shadows;

// How much of the sun reaches a place, given in the map's coordinates. Each reading is soft by itself: the card mixes four texels.
float sunAt(vec3 at, float towardsSun) {
    at.z -= above.w * (2.0 - towardsSun);
    vec2 fromMiddle = abs(at.xy - 0.5);
    float edge = clamp((max(fromMiddle.x, fromMiddle.y) - 0.42) * 12.5, 0.0, 1.0);
    if (edge >= 1.0 || at.z > 1.0)
        return 1.0;
    float texel = sun.w * sunLight.w;
#if SHADOW_TAPS == 1
    float lit = texture(shadows, at);
#elif SHADOW_TAPS == 4
    float lit = 0.25 * (texture(shadows, at + vec3(-0.5, -0.5, 0) * texel) + texture(shadows, at + vec3(0.5, -0.5, 0) * texel)
        + texture(shadows, at + vec3(-0.5, 0.5, 0) * texel) + texture(shadows, at + vec3(0.5, 0.5, 0) * texel));
#else
    float lit = 0.0;
    for (int x = -2; x <= 2; x++)
        for (int y = -2; y <= 2; y++)
            lit += texture(shadows, at + vec3(x, y, 0) * texel);
    lit /= 25.0;
#endif
    return mix(lit, 1.0, edge);
}
