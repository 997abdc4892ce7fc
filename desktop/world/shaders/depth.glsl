// Depth alone: shadows, and bodies that one sees through.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
uniform mat4 projection;

void main() {
    vec4 p = vec4(position, 1.0);
    gl_Position = projection * vec4(dot(row0, p), dot(row1, p), dot(row2, p), 1.0);
}
#endif

#ifdef FRAGMENT
void main() { }
#endif
