// Seen straight from above, cut off a little over the water: white where something stands in it.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 4) in vec4 row0;
layout(location = 5) in vec4 row1;
layout(location = 6) in vec4 row2;
uniform mat4 projection;
out float height;

void main() {
    vec4 p = vec4(position, 1.0);
    vec3 place = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
    height = place.y;
    gl_Position = projection * vec4(place, 1.0);
}
#endif

#ifdef FRAGMENT
uniform float water;
in float height;
out vec4 shown;

void main() {
    // Above the water is land. Below it, one looks into a body that was cut open, or at the ground of the sea.
    shown = vec4(height > water || !gl_FrontFacing ? 1.0 : 0.0);
}
#endif
