// Widgets stand in units from the middle of the window.
layout(location = 0) in vec3 position;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 extra;
uniform vec2 scale;
out vec4 paint;
out vec2 at;
#ifdef LETTERS
out float edge;
#endif

void main() {
    gl_Position = vec4(position.xy * scale, 0.0, 1.0);
    paint = vec4(color.rgb * color.a, color.a);
    at = extra;
#ifdef LETTERS
    edge = position.z;
#endif
}
