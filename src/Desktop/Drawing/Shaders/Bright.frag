// What shines by itself: its share stands in the picture's fourth part. And gold, which throws back more light than a screen can show.
in vec2 at;
out vec4 pixel;
uniform sampler2D source;
// The share of the picture that one point of the smaller one covers.
uniform vec2 share;

void main() {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 16; i++) {
        vec4 seen = texture(source, at + (vec2(i & 3, i >> 2) - 1.5) * 0.25 * share);
        float gold = smoothstep(0.5, 0.75, min(seen.r, seen.g) - seen.b);
        sum += seen.rgb * max(seen.a, gold * 0.5);
    }
    pixel = vec4(sum / 16.0, 1.0);
}
