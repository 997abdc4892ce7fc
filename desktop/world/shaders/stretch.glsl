// Shows a picture at any size.
#include "gl/whole.glsl"

#ifdef FRAGMENT
uniform sampler2D picture;
out vec4 shown;

void main() { shown = vec4(texture(picture, spot).rgb, 1.0); }
#endif
