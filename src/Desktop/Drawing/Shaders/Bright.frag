// What shines by itself: its share stands in the picture's fourth part.
in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 point;

void main() {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) {
        vec4 seen = texture(source, at + (vec2(i & 1, i >> 1) * 2.0 - 1.0) * point);
        sum += seen.rgb * seen.a;
    }
    pixel = vec4(sum * 0.25, 1.0);
}
