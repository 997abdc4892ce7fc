// Everything on the canvases: one instance for each shape, in painter's order. Own units: the shape's own, before its axes scale it.

#ifdef VERTEX
layout(location = 0) in vec4 axes;          // where its x and y point on the canvas
layout(location = 1) in vec4 place;         // middle, half size
layout(location = 2) in vec4 detailIn;
layout(location = 3) in vec4 clipIn;
layout(location = 4) in vec4 look;          // kind, corner, border, run
layout(location = 5) in vec4 topIn;
layout(location = 6) in vec4 bottomIn;
layout(location = 7) in vec4 edgeIn;
layout(location = 8) in vec4 shadowIn;

uniform vec4 view;                          // canvas units to the window's -1 to 1: factors, then offsets
uniform float unitsPerPixel;

out vec2 point, texel, canvas;
flat out vec2 halfSize;
flat out vec4 detail, clip, top, bottom, edge, shadow;
flat out float corner, border, run, sharpness;
flat out int kind;

void main() {
    float pixel = unitsPerPixel / max(max(length(axes.xy), length(axes.zw)), 0.001);
    vec2 low = -place.zw, high = place.zw;
    if (look.x < 0.5) {
        float soft = detailIn.z;
        low -= vec2(soft, max(detailIn.x, detailIn.y + soft)) + pixel;
        high += vec2(soft, max(0.0, soft - detailIn.y)) + pixel;
    }
    point = mix(low, high, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    texel = mix(detailIn.xy, detailIn.zw, point / place.zw * 0.5 + 0.5);
    canvas = place.xy + axes.xy * point.x + axes.zw * point.y;
    gl_Position = vec4(canvas * view.xy + view.zw, 0.0, 1.0);

    halfSize = place.zw;
    detail = detailIn; clip = clipIn;
    top = topIn; bottom = bottomIn; edge = edgeIn; shadow = shadowIn;
    corner = look.y; border = look.z; run = look.w;
    sharpness = 1.0 / pixel;
    kind = int(look.x + 0.5);
}
#endif

#ifdef FRAGMENT
in vec2 point, texel, canvas;
flat in vec2 halfSize;
flat in vec4 detail, clip, top, bottom, edge, shadow;
flat in float corner, border, run, sharpness;
flat in int kind;
out vec4 colour;

uniform sampler2D letters, pictures, loose;

const vec3 ink = vec3(0.118, 0.090, 0.278);

// Distance to the edge of the rounded rectangle, negative inside.
float box(vec2 q) {
    q = abs(q) - halfSize + corner;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - corner;
}

vec4 solid(vec4 c) { return vec4(c.rgb * c.a, c.a); }

vec4 slab() {
    float distance = box(point) * sharpness;
    vec4 face = mix(top, bottom, clamp((halfSize.y - point.y) / (2.0 * halfSize.y * run), 0.0, 1.0));
    if (detail.w > 0.0 && point.y < 0.0)
        face.rgb = mix(face.rgb, ink, 0.07 * clamp(box(point - vec2(0.0, detail.w)) * sharpness + 0.5, 0.0, 1.0));
    face = solid(face);
    if (border > 0.0)
        face = mix(face, solid(edge), clamp(distance + border * sharpness + 0.5, 0.0, 1.0));
    if (distance < -0.5)
        return face;
    // Outside the face: its lip, and outside that the shadow. Neither shines through a clear face.
    float covered = clamp(0.5 - distance, 0.0, 1.0);
    vec4 sum = face * covered;
    if (detail.x > 0.0) {
        float lip = clamp(0.5 - box(point + vec2(0.0, detail.x)) * sharpness, 0.0, 1.0) * (1.0 - covered);
        sum += solid(edge) * lip;
        covered += lip;
    }
    if (shadow.a > 0.0) {
        float away = box(point + vec2(0.0, detail.y));
        sum += solid(shadow) * (1.0 - smoothstep(-detail.z, detail.z, away)) * (1.0 - covered);
    }
    return sum;
}

vec4 letter() {
    float distance = (texture(letters, texel / vec2(textureSize(letters, 0))).r * 255.0 - LETTER_EDGE) / LETTER_STEP * corner;
    return solid(top) * clamp((distance + border) * sharpness + 0.5, 0.0, 1.0);
}

vec4 picture(vec4 pixel) {
    if (abs(run) < 1.0) {
        float turn = atan(run < 0.0 ? -point.x : point.x, point.y) / 6.2831853;
        if (fract(turn) > abs(run)) discard;
    }
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.30, 0.59, 0.11))), border);
    pixel *= vec4(top.rgb * top.a, top.a);
    return corner > 0.0 ? pixel * clamp(0.5 - box(point) * sharpness, 0.0, 1.0) : pixel;
}

// A small copy of the world, made large again softly: four taps weigh sixteen pixels.
vec4 blurredWorld() {
    float level = floor(log2(float(textureSize(loose, 0).x) / 30.0));
    vec2 size = vec2(textureSize(loose, int(level)));
    vec2 at = clamp(canvas / vec2(1080.0, 1920.0), 0.0, 1.0) * size - 0.5, f = fract(at), g = 1.0 - f;
    at -= f;
    vec2 w0 = g * g * g, w1 = 4.0 - 3.0 * f * f * (2.0 - f), w3 = f * f * f, w2 = 6.0 - w0 - w1 - w3;
    vec2 a = w0 + w1, b = w2 + w3;
    vec2 p0 = (at + w1 / a - 0.5) / size, p1 = (at + w3 / b + 1.5) / size;
    vec3 world = (textureLod(loose, p0, level).rgb * a.x * a.y + textureLod(loose, vec2(p1.x, p0.y), level).rgb * b.x * a.y
        + textureLod(loose, vec2(p0.x, p1.y), level).rgb * a.x * b.y + textureLod(loose, p1, level).rgb * b.x * b.y) / 36.0;
    vec4 veil = mix(top, bottom, clamp(0.5 - point.y / halfSize.y * 0.5, 0.0, 1.0));
    return vec4(mix(world, veil.rgb, veil.a), 1.0);
}

void main() {
    if (any(lessThan(canvas, clip.xy)) || any(greaterThan(canvas, clip.zw))) discard;
    if (kind == 0) colour = slab();
    else if (kind == 1) colour = letter();
    else if (kind == 2) colour = picture(texture(pictures, texel / vec2(textureSize(pictures, 0))));
    else if (kind == 3) colour = picture(texture(loose, texel / vec2(textureSize(loose, 0))));
    else colour = blurredWorld();
}
#endif
