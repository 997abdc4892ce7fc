// For shaders that fill a whole picture: a triangle that covers it. spot goes from 0, 0 at the lower left to 1, 1.
#ifdef VERTEX
noperspective out vec2 spot;            // without a card, perspective takes time even where there is none

void main() {
    spot = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    gl_Position = vec4(spot * 2.0 - 1.0, 0.0, 1.0);
}
#else
noperspective in vec2 spot;
#endif
