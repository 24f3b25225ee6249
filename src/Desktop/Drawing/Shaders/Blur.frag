in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 way;

void main() {
    pixel = texture(source, at) * 0.2;
    for (int i = 1; i <= 4; i++) {
        vec2 off = way * (float(i) * 1.7 - 0.5);
        pixel += (texture(source, at + off) + texture(source, at - off)) * (0.16 - 0.03 * float(i));
    }
}
