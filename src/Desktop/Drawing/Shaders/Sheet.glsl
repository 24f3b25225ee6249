// One triangle over the whole picture.
layout(location = 0) in vec3 position;
out vec2 at;

void main() {
    gl_Position = vec4(position.xy, 0.0, 1.0);
    at = position.xy * 0.5 + 0.5;
}
