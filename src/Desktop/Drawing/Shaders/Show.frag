// The world's picture, brought to the window.
in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 point;
#ifdef GLOW
uniform sampler2D glow, rays;
#endif

#ifdef SMOOTH
// The eye judges brightness by green most of all.
float light(ivec2 place) { return texelFetch(source, place, 0).g; }
#endif

void main() {
    pixel = vec4(texture(source, at).rgb, 1.0);
#ifdef SMOOTH
    ivec2 here = ivec2(at / point), end = textureSize(source, 0) - 1;
    float left = light(ivec2(max(here.x - 1, 0), here.y)), right = light(ivec2(min(here.x + 1, end.x), here.y));
    float below = light(ivec2(here.x, max(here.y - 1, 0))), above = light(ivec2(here.x, min(here.y + 1, end.y)));
    float contrast = max(max(left, right), max(below, above)) - min(min(left, right), min(below, above));
    if (contrast > 0.07) {
        // Steps of an edge melt when they are mixed along it.
        vec2 along = normalize(vec2(below - above, right - left) + 1e-5) * point;
        vec3 mixed = texture(source, at + along * 0.9).rgb + texture(source, at - along * 0.9).rgb;
        pixel.rgb = pixel.rgb * 0.4 + mixed * 0.3;
    }
#endif
#ifdef GLOW
    // What is half hidden from the sun gets only a quarter of it, so that rays stand out.
    vec3 ray = texture(rays, at).rgb;
    vec3 shine = texture(glow, at).rgb * 2.2 + ray * max(ray.r, ray.b) * 1.4;
    pixel.rgb = 1.0 - (1.0 - pixel.rgb) * (1.0 - min(shine, 1.0));
#endif
}
