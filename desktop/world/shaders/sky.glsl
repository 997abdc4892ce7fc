// Shows the panorama where nothing else was drawn.
#ifdef VERTEX
uniform vec3 right, up, forward;        // right and up as long as half the picture, one metre ahead
out vec3 way;

void main() {
    vec2 corner = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
    way = right * corner.x + up * corner.y + forward;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#endif

#ifdef FRAGMENT
uniform sampler2D panorama;
in vec3 way;
out vec4 shown;

void main() {
    vec3 to = normalize(way);
    vec2 at = vec2(fract(atan(to.x, to.z) * 0.15915494), (asin(to.y) * 0.63661977 + 0.15) / 1.15);
    shown = vec4(textureLod(panorama, at, 0.0).rgb, 1.0);
}
#endif
