// Soft and shining particles.
#include "Air.glsl"
layout(location = 0) in vec3 position;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 extra;
layout(location = 4) in float bone;
uniform vec4 clip[4];
out vec4 paint;
out vec2 at;
flat out int look;

void main() {
    vec4 p = vec4(position, 1.0);
    gl_Position = vec4(dot(clip[0], p), dot(clip[1], p), dot(clip[2], p), dot(clip[3], p));
    vec3 way = position - eye;
    float distance = length(way);
    look = int(bone);
    float hidden = airAt(position, distance);
    paint = look >= 4 ? vec4(color.rgb, color.a * (1.0 - hidden)) : vec4(mix(color.rgb, skyAt(way / distance), hidden), color.a);
    at = extra;
}
