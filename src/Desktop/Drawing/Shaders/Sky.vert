// A net over the whole picture, behind everything.
#include "Air.glsl"
layout(location = 0) in vec3 position;
uniform vec3 right, up, ahead;
out vec3 way;
out vec3 sky;

void main() {
    gl_Position = vec4(position.xy, 1.0, 1.0);
    way = ahead + right * position.x + up * position.y;
    sky = skyAt(normalize(way));
}
