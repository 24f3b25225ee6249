// The world's picture, brought to the window.
in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 point;
#ifdef GLOW
uniform sampler2D glow;
#endif

float light(vec2 place) { return dot(texture(source, place).rgb, vec3(0.30, 0.59, 0.11)); }

void main() {
    pixel = vec4(texture(source, at).rgb, 1.0);
#ifdef SMOOTH
    float left = light(at - vec2(point.x, 0.0)), right = light(at + vec2(point.x, 0.0));
    float below = light(at - vec2(0.0, point.y)), above = light(at + vec2(0.0, point.y));
    float contrast = max(max(left, right), max(below, above)) - min(min(left, right), min(below, above));
    if (contrast > 0.07) {
        // Steps of an edge melt when they are mixed along it.
        vec2 along = normalize(vec2(below - above, right - left) + 1e-5) * point;
        vec3 mixed = texture(source, at + along * 0.9).rgb + texture(source, at - along * 0.9).rgb;
        pixel.rgb = pixel.rgb * 0.4 + mixed * 0.3;
    }
#endif
#ifdef GLOW
    vec3 shine = texture(glow, at).rgb;
    pixel.rgb = 1.0 - (1.0 - pixel.rgb) * (1.0 - min(shine, 1.0));
#endif
}
