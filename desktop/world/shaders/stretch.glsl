// Shows a picture at any size.
#ifdef VERTEX
out vec2 spot;

void main() {
    spot = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    gl_Position = vec4(spot * 2.0 - 1.0, 0.0, 1.0);
}
#endif

#ifdef FRAGMENT
uniform sampler2D picture;
in vec2 spot;
out vec4 shown;

void main() { shown = vec4(texture(picture, spot).rgb, 1.0); }
#endif
