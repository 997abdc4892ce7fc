// What is on the canvases, one instance for each shape. Compiled once for each kind: without a graphics card, a shader pays for all its
// branches. Own units: the shape's own, before its axes scale it.

#ifdef VERTEX
layout(location = 0) in vec4 axes;          // where its x and y point on the canvas
layout(location = 1) in vec4 place;         // middle, half size
layout(location = 2) in vec4 detail;
layout(location = 3) in vec4 clipIn;
layout(location = 4) in vec4 look;          // what it means depends on the kind, as in UiShape
layout(location = 5) in vec4 topIn;
layout(location = 6) in vec4 bottomIn;
layout(location = 7) in vec4 edgeIn;
layout(location = 8) in vec4 shadowIn;
layout(location = 9) in float reachIn;

uniform vec4 view;                          // canvas units to the window's -1 to 1: factors, then offsets
uniform float unitsPerPixel;

out vec2 point, canvas;
flat out vec4 clip, top;
flat out vec2 halfSize;
flat out float sharpness, reach;

#if defined(SLAB) || defined(PLAIN)
flat out vec4 depths, bottom, edge, shadow;
flat out vec2 run;
flat out float corner, border;
#endif
#if defined(LETTER) || defined(OUTLINE)
out vec2 texel;
flat out vec4 cell;
flat out float letterPixel, outline, drop;
#endif
#ifdef PICTURE
out vec2 texel;
flat out vec4 turn;
flat out float corner, grey;
#endif
#ifdef BLURREDWORLD
flat out vec4 bottom;
flat out float opacity;
#endif

vec4 solid(vec4 c) { return vec4(c.rgb * c.a, c.a); }

void main() {
    float pixel = unitsPerPixel / max(max(length(axes.xy), length(axes.zw)), 0.001);
    vec2 low = -place.zw, high = place.zw;
    halfSize = place.zw;
    sharpness = 1.0 / pixel;
    clip = clipIn;
    reach = reachIn;
    top = solid(topIn);
#if defined(SLAB) || defined(PLAIN)
    depths = detail;
    corner = look.x; border = look.y;
    run = vec2(0.5 / place.w, -look.w) / max(look.z - look.w, 0.001);
    bottom = solid(bottomIn); edge = solid(edgeIn); shadow = solid(shadowIn);
    low -= vec2(detail.z, max(detail.x, detail.y + detail.z)) + pixel;
    high += vec2(detail.z, max(0.0, detail.z - detail.y)) + pixel;
#endif
#ifdef BLURREDWORLD
    bottom = bottomIn;
    top = topIn;
    opacity = look.y;
#endif
    point = mix(low, high, vec2(gl_VertexID & 1, gl_VertexID >> 1));
#if defined(LETTER) || defined(OUTLINE)
    // The letter is drawn as far out as its outline goes, not as its distance field does.
    letterPixel = look.x; outline = look.y;
    vec2 room = vec2(max(0.0, (LETTER_REACH - 1.0) * letterPixel - outline - pixel));
    drop = look.w / letterPixel;
    point -= sign(point) * min(room, halfSize);
    if (point.y < 0.0) point.y -= look.w;
    cell = vec4(min(detail.xy, detail.zw), max(detail.xy, detail.zw)) + vec4(0.5, 0.5, -0.5, -0.5);
    texel = mix(detail.xy, detail.zw, point / place.zw * 0.5 + 0.5);
#endif
#ifdef PICTURE
    texel = mix(detail.xy, detail.zw, point / place.zw * 0.5 + 0.5);
    corner = look.x; grey = look.y;
    float angle = abs(look.z) * 6.2831853;
    turn = vec4(sin(angle), cos(angle), look.z < 0.0 ? -1.0 : 1.0, abs(look.z));
#endif
    canvas = place.xy + axes.xy * point.x + axes.zw * point.y;
    gl_Position = vec4(canvas * view.xy + view.zw, 0.0, 1.0);
}
#endif

#ifdef FRAGMENT
in vec2 point, canvas;
flat in vec4 clip, top;
flat in vec2 halfSize;
flat in float sharpness, reach;
out vec4 colour;

// 1 inside, 0 outside, and soft over the pixel on the edge.
float inside(float distance) { return clamp(0.5 - distance * sharpness, 0.0, 1.0); }

#if defined(SLAB) || defined(PLAIN) || defined(PICTURE)
flat in float corner;

// Distance to the edge of the rounded rectangle, negative inside.
float box(vec2 q) {
    q = abs(q) - halfSize + corner;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - corner;
}
#endif

#if defined(SLAB) || defined(PLAIN)
flat in vec4 depths, bottom, edge, shadow;
flat in vec2 run;
flat in float border;
#endif

#ifdef SLAB
const vec3 ink = vec3(0.118, 0.090, 0.278);

vec4 draw() {
    float distance = box(point), covered = inside(distance);
    vec4 face = mix(top, bottom, clamp((halfSize.y - point.y) * run.x + run.y, 0.0, 1.0));
    float shade = 0.07 * (1.0 - inside(box(point - vec2(0.0, depths.w))));
    face.rgb = mix(face.rgb, ink * face.a, point.y < 0.0 ? shade : 0.0);
    face = mix(edge, face, border > 0.0 ? inside(distance + border) : 1.0);
    // Outside the face: its lip, and outside that the shadow. Neither shines through a clear face.
    float lip = max(covered, inside(box(point + vec2(0.0, depths.x))));
    float dark = 1.0 - smoothstep(-depths.z, depths.z + 0.001, box(point + vec2(0.0, depths.y)));
    return face * covered + edge * (lip - covered) + shadow * (dark * (1.0 - lip));
}
#endif

#ifdef PLAIN
// A slab without lip, border, shade and shadow.
vec4 draw() { return mix(top, bottom, clamp((halfSize.y - point.y) * run.x + run.y, 0.0, 1.0)) * inside(box(point)); }
#endif

#ifdef CORNERS
// Round a bright oval, a little above the middle.
vec4 draw() {
    vec2 away = (point / halfSize * 0.5 - vec2(0.0, 0.08)) / vec2(0.62, 0.52);
    return top * (0.62 * clamp((length(away) - 0.6) / 0.58, 0.0, 1.0));
}
#endif

#if defined(LETTER) || defined(OUTLINE)
in vec2 texel;
flat in vec4 cell;
flat in float letterPixel, outline, drop;
uniform sampler2D sheet;

float height(vec2 at) { return texture(sheet, clamp(at, cell.xy, cell.zw) / vec2(textureSize(sheet, 0))).r; }

vec4 draw() {
    float there = height(texel);
#ifdef OUTLINE
    there = max(there, height(texel - vec2(0.0, drop)));   // the same again, lower
#endif
    return top * inside((LETTER_EDGE - there * 255.0) / LETTER_STEP * letterPixel - outline);
}
#endif

#ifdef PICTURE
in vec2 texel;
flat in vec4 turn;
flat in float grey;
uniform sampler2D sheet;

vec4 draw() {
    vec4 c = texture(sheet, texel / vec2(textureSize(sheet, 0)));
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.30, 0.59, 0.11))), grey);
    if (turn.w < 1.0) {
        // Which side of the line from the middle to the end of the turn, and of the one to the top?
        vec2 p = vec2(point.x * turn.z, point.y);
        bool before = p.x * turn.y < p.y * turn.x, right = p.x >= 0.0;
        c *= (turn.w < 0.5 ? right && before : right || before) ? 1.0 : 0.0;
    }
    return c * top * (corner > 0.0 ? inside(box(point)) : 1.0);
}
#endif

#ifdef BLURREDWORLD
flat in vec4 bottom;
flat in float opacity;
uniform sampler2D sheet;
uniform float margin;                       // canvas units of the world on each side

vec4 draw() {
    vec2 place = vec2(canvas.x + margin, canvas.y) / vec2(1080.0 + 2.0 * margin, 1920.0);
    place.y = min(abs(place.y), 2.0 - place.y);   // a high window has it above and below the canvas as in a mirror
    vec3 world = texture(sheet, place).rgb;
    vec4 veil = mix(top, bottom, clamp(0.5 - point.y / halfSize.y * 0.5, 0.0, 1.0));
    veil.a *= 1.0 - 0.5 * smoothstep(0.0, 900.0, abs(point.x) - 540.0);   // beside the lists nothing has to be read
    return vec4(mix(world, veil.rgb, veil.a), 1.0) * opacity;
}
#endif

void main() {
    if (any(lessThan(canvas, clip.xy)) || any(greaterThan(canvas, clip.zw))) discard;
    // Beside the canvas it fades.
    colour = draw() * clamp((reach + FADE - abs(canvas.x - 540.0) + 540.0) / FADE, 0.0, 1.0);
}
#endif
