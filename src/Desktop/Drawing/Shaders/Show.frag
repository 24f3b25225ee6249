// The world's picture, brought to the window.
in vec2 at;
out vec4 pixel;
uniform sampler2D source;
uniform vec2 point;
#ifdef GLOW
uniform sampler2D glow, rays;
#endif

#ifdef STRETCHED
#define SMOOTH
#endif

#ifdef SMOOTH
// Points as they are cost a processor a quarter of what mixed ones do.
vec3 seen(ivec2 place) { return texelFetch(source, place, 0).rgb; }
#endif

void main() {
#ifdef SMOOTH
    // The outermost points have no neighbours on one side: those beside them stand in.
    ivec2 here = clamp(ivec2(at / point), ivec2(1), textureSize(source, 0) - 2);
    vec3 left = seen(here - ivec2(1, 0)), right = seen(here + ivec2(1, 0));
    vec3 below = seen(here - ivec2(0, 1)), above = seen(here + ivec2(0, 1));
    // The eye judges brightness by green most of all.
    float contrast = max(max(left.g, right.g), max(below.g, above.g)) - min(min(left.g, right.g), min(below.g, above.g));
    // Steps of an edge melt when they are mixed along it.
    vec2 along = 0.9 * normalize(vec2(below.g - above.g, right.g - left.g) + 1e-5);
#ifdef STRETCHED
    vec3 middle = texture(source, at).rgb;
    vec3 mixed = texture(source, at + along * point).rgb + texture(source, at - along * point).rgb;
#else
    vec3 middle = seen(here);
    ivec2 corner = ivec2(1, along.x * along.y < 0.0 ? -1 : 1);
    vec2 far = abs(along), near = 1.0 - far;
    vec3 mixed = middle * (2.0 * near.x * near.y) + (left + right) * (far.x * near.y) + (below + above) * (near.x * far.y)
        + (seen(here + corner) + seen(here - corner)) * (far.x * far.y);
#endif
    pixel = vec4(contrast > 0.07 ? middle * 0.4 + mixed * 0.3 : middle, 1.0);
#else
    pixel = vec4(texture(source, at).rgb, 1.0);
#endif
#ifdef GLOW
    vec4 air = texture(rays, at);
    pixel.rgb *= 1.0 - air.a;
    vec3 shine = texture(glow, at).rgb * 2.2 + air.rgb;
    pixel.rgb = 1.0 - (1.0 - pixel.rgb) * (1.0 - min(shine, 1.0));
#endif
}
