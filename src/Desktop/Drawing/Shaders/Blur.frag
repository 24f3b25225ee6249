in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 way;

void main() {
    vec3 sum = texture(source, at).rgb * 0.2;
    for (int i = 1; i <= 4; i++) {
        vec2 off = way * (float(i) * 1.7 - 0.5);
        sum += (texture(source, at + off).rgb + texture(source, at - off).rgb) * (0.16 - 0.03 * float(i));
    }
    pixel = vec4(sum, 1.0);
}
